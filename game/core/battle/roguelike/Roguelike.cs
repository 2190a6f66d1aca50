namespace Corvane.Halcyte.GameModes;

/// <summary>
/// A battle in a room of an expedition. The party keeps its remaining health from room to room, and running out of time is a defeat.
/// </summary>
public sealed class Roguelike : WeightedMarchingMode
{
    private static readonly ModeStateIds Ids = new("RoguelikeMode");
    private static readonly CharacterStateIds CharacterIds = new("RoguelikeCharacter");

    public override ModeStateIds StateIds => Ids;
    public override CharacterStateIds CharacterStateIds => CharacterIds;

    /// <summary>After the last wave, the camera shows the party in the middle.</summary>
    public override Vector3 CameraPositionOffset => ModeAI?.CurrentState is RoguelikeModeVictoryState && IsLastWave ? cameraPositionOffset with { X = playerSpacing * -1.5f } : cameraPositionOffset;

    protected override GameModeState[] CreateStates(MarchingModeStateMachine machine) =>
    [
        new RoguelikeModeCinematicState(machine), new RoguelikeModeReadyState(machine), new RoguelikeModeMarchState(machine), new RoguelikeModeBattleState(machine),
        new RoguelikeModeTimeOutState(machine), new RoguelikeModeVictoryState(machine), new RoguelikeModeDefeatState(machine),
        new RoguelikeModePauseState(machine), new RoguelikeModeCleanUpState(machine),
    ];

    protected override GameCharacterStateMachine CreatePlayerCharacterStateMachine(CharacterGameObject character) => new RoguelikeCharacterStateMachine(character, this);

    protected override GameCharacterStateMachine CreateCreepStateMachine(CharacterGameObject character) => new RoguelikeCharacterStateMachine(character, this);
}
