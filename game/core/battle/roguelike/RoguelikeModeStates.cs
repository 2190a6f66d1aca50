/*
 * Supplies the states that Roguelike.CreateStates builds for an expedition battle. Most only give
 * a shared marching state its own class; the ready, time-out and victory states also override what
 * differs here.
 */
namespace Corvane.Halcyte.GameModes;

public sealed class RoguelikeModeCinematicState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI);

public sealed class RoguelikeModeReadyState(MarchingModeStateMachine modeAI) : MarchingReadyState(modeAI)
{
    /// <summary>
    /// Reads the expedition's party, whose entries can be null.
    /// </summary>
    protected override IReadOnlyList<ICharacterGameObjectSnapshot?>? Snapshots => ProjectManager.I.Roguelike.Party;
}

public sealed class RoguelikeModeMarchState(MarchingModeStateMachine modeAI) : MarchingMarchState(modeAI);

public sealed class RoguelikeModeBattleState(MarchingModeStateMachine modeAI) : MarchingBattleState(modeAI);

public sealed class RoguelikeModeTimeOutState(MarchingModeStateMachine modeAI) : MarchingTimeOutState(modeAI)
{
    protected override bool IsVictory() => false;
}

/// <summary>
/// Roguelike.CameraPositionOffset tests for this type after the last wave, so using another class
/// would leave the camera at its usual offset.
/// </summary>
public sealed class RoguelikeModeVictoryState(MarchingModeStateMachine modeAI) : MarchingVictoryState(modeAI)
{
    protected override bool IsCelebrated => true;

    protected override bool StaysInSight => true;
}

public sealed class RoguelikeModeDefeatState(MarchingModeStateMachine modeAI) : MarchingDefeatState(modeAI);

public sealed class RoguelikeModePauseState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI);

public sealed class RoguelikeModeCleanUpState(MarchingModeStateMachine modeAI) : MarchingCleanUpState(modeAI);
