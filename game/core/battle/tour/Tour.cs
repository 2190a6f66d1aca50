namespace Corvane.Halcyte.GameModes;

/// <summary>
/// The battle of the home screen's lanes. It continues by itself: with the next level after a victory, with the previous one after a
/// defeat.
/// </summary>
public sealed class Tour : MarchingMode
{
    private static readonly ModeStateIds Ids = new("TourMode");
    private static readonly CharacterStateIds CharacterIds = new("TourCharacter");

    /// <summary>Seconds between two waves. Has no effect.</summary>
    [Authored] public float waveIntermission;

    public override bool IsRoutine => StageLevel.IsLevelCleared();
    public override ModeStateIds StateIds => Ids;
    public override CharacterStateIds CharacterStateIds => CharacterIds;

    protected override GameModeState[] CreateStates(MarchingModeStateMachine machine) =>
    [
        new TourModeCinematicState(machine), new TourModeReadyState(machine), new TourModeMarchState(machine), new TourModeBattleState(machine),
        new TourModeTimeOutState(machine), new TourModeVictoryState(machine), new TourModeDefeatState(machine), new TourModePauseState(machine), new TourModeCleanUpState(machine),
    ];

    protected override GameCharacterStateMachine CreatePlayerCharacterStateMachine(CharacterGameObject character) => new TourCharacterStateMachine(character, this);

    protected override GameCharacterStateMachine CreateCreepStateMachine(CharacterGameObject character) => new TourCharacterStateMachine(character, this);
}
