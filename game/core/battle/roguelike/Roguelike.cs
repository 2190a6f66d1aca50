namespace Corvane.Halcyte.GameModes;

/// <summary>A room of a run: the party brings the health that it has left, and the time is always against it.</summary>
public sealed class Roguelike : WeightedMarchingMode
{
    private static readonly ModeStateIds Ids = new("RoguelikeMode");
    private static readonly CharacterStateIds CharacterIds = new("RoguelikeCharacter");

    public override ModeStateIds StateIds => Ids;
    public override CharacterStateIds CharacterStateIds => CharacterIds;

    /// <summary>The winners are in the middle.</summary>
    public override Vector3 CameraPositionOffset => ModeAI?.CurrentState is RoguelikeModeVictoryState && IsLastWave ? cameraPositionOffset with { X = playerSpacing * -1.5f } : cameraPositionOffset;

    protected override GameModeState[] CreateStates(MarchingModeStateMachine machine) =>
    [
        new RoguelikeModeCinematicState(machine), new RoguelikeModeReadyState(machine), new RoguelikeModeMarchState(machine), new RoguelikeModeBattleState(machine),
        new RoguelikeModeTimeOutState(machine), new RoguelikeModeVictoryState(machine), new RoguelikeModeDefeatState(machine), new RoguelikeModePauseState(machine), new RoguelikeModeCleanUpState(machine),
    ];

    protected override GameCharacterStateMachine CreatePlayerCharacterStateMachine(CharacterGameObject character) => new RoguelikeCharacterStateMachine(character, this);

    protected override GameCharacterStateMachine CreateCreepStateMachine(CharacterGameObject character) => new RoguelikeCharacterStateMachine(character, this);
}
