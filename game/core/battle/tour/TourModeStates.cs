namespace Corvane.Halcyte.GameModes;

public sealed class TourModeCinematicState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI);

public sealed class TourModeReadyState(MarchingModeStateMachine modeAI) : MarchingReadyState(modeAI);

public sealed class TourModeMarchState(MarchingModeStateMachine modeAI) : MarchingMarchState(modeAI);

public sealed class TourModeBattleState(MarchingModeStateMachine modeAI) : MarchingBattleState(modeAI);

public sealed class TourModeTimeOutState(MarchingModeStateMachine modeAI) : MarchingTimeOutState(modeAI)
{
    protected override bool IsVictory() => Mode.Stage!.Definition.victoryOnTimeOut;
}

public sealed class TourModeVictoryState(MarchingModeStateMachine modeAI) : MarchingVictoryState(modeAI)
{
    protected override void OnFadedOut()
    {
        Slot.SetStageLevel(Mode.StageLevel!.GetNextStageLevel());
        GoTo(Mode.StateIds.CleanUp);
    }
}

public sealed class TourModeDefeatState(MarchingModeStateMachine modeAI) : MarchingDefeatState(modeAI)
{
    protected override void OnOver()
    {
        Slot.SetStageLevel(Mode.StageLevel!.GetPrevStageLevel());
        GoTo(Mode.StateIds.CleanUp);
    }
}

public sealed class TourModePauseState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI);

public sealed class TourModeCleanUpState(MarchingModeStateMachine modeAI) : MarchingCleanUpState(modeAI);
