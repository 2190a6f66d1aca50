/*
 * Supplies the base marching mode with the arena's parts: ids for the states of the mode and of
 * its fighters, the mode's states, and a state machine for each fighter. The duel's own rules sit
 * in the time-out, victory and defeat states; the other mode states add nothing to their base
 * classes.
 */
namespace Corvane.Halcyte.GameModes;

/// <summary>A battle against another player's party. Its result stays in sight until the lane is stopped.</summary>
public sealed class Arena : WeightedMarchingMode
{
    private static readonly ModeStateIds Ids = new("ArenaMode");
    private static readonly CharacterStateIds CharacterIds = new("ArenaCharacter");

    public override ModeStateIds StateIds => Ids;
    public override CharacterStateIds CharacterStateIds => CharacterIds;

    protected override GameModeState[] CreateStates(MarchingModeStateMachine machine) =>
    [
        new ArenaModeCinematicState(machine), new ArenaModeReadyState(machine), new ArenaModeMarchState(machine), new ArenaModeBattleState(machine),
        new ArenaModeTimeOutState(machine), new ArenaModeVictoryState(machine), new ArenaModeDefeatState(machine), new ArenaModePauseState(machine), new ArenaModeCleanUpState(machine),
    ];

    protected override GameCharacterStateMachine CreatePlayerCharacterStateMachine(CharacterGameObject character) => new ArenaCharacterStateMachine(character, this);

    /// <summary>
    /// Creeps get the same machine as the player's fighters, so both sides act by the same states.
    /// </summary>
    protected override GameCharacterStateMachine CreateCreepStateMachine(CharacterGameObject character) => new ArenaCharacterStateMachine(character, this);
}
