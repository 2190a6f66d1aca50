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
    /// <summary>So far from the start, places are no longer exact: the lane begins anew.</summary>
    private const float FarthestPlace = 2_000_000;

    private GameStageLevel? _next;
    private bool _marchesOn;
    private float _cheered;

    protected override void OnEnter()
    {
        base.OnEnter();
        if (HasFurtherWaves) return;
        // Levels are worked out each time that they are asked for.
        var level = Mode.StageLevel!;
        _next = level.GetNextStageLevel();
        _marchesOn = _next != null && _next.ThemePrefab == level.ThemePrefab && _next.WeatherGameObjectPrefab == level.WeatherGameObjectPrefab && Mode.Pivot.WorldPosition.X < FarthestPlace;
        _cheered = 0;
    }

    protected override bool ClosePicture() => _marchesOn ? (_cheered += Clock.Delta * Slot.TimeScale) >= Mode.cheerDuration : base.ClosePicture();

    protected override void OnFadedOut()
    {
        Slot.SetStageLevel(_next);
        if (_marchesOn) Slot.PlayOn(Mode);
        else GoTo(Mode.StateIds.CleanUp);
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
