/*
 * Runs the phases of a tour battle, several of them unchanged from the marching bases. Victory and
 * defeat fetch a neighbouring level on entering, hold the picture while the party cheers or the
 * foes leave, then hand that level to the slot. After that the mode either plays on directly or
 * goes to its clean-up state; a pause ends by playing on.
 */
namespace Corvane.Halcyte.GameModes;

public sealed class TourModeCinematicState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI);

public sealed class TourModeReadyState(MarchingModeStateMachine modeAI) : MarchingReadyState(modeAI);

public sealed class TourModeMarchState(MarchingModeStateMachine modeAI) : MarchingMarchState(modeAI);

public sealed class TourModeBattleState(MarchingModeStateMachine modeAI) : MarchingBattleState(modeAI);

public sealed class TourModeTimeOutState(MarchingModeStateMachine modeAI) : MarchingTimeOutState(modeAI)
{
    /// <summary>
    /// The answer comes from the stage's definition alone, whatever the field looks like.
    /// </summary>
    protected override bool IsVictory() => Mode.Stage.Definition.victoryOnTimeOut;
}

public sealed class TourModeVictoryState(MarchingModeStateMachine modeAI) : MarchingVictoryState(modeAI)
{
    private GameStageLevel? _next;
    private bool _marchesOn;
    private float _cheered;

    protected override void OnEnter()
    {
        base.OnEnter();
        if (HasFurtherWaves) return;
        Mode.PlayFallen(Mode.returningState);
        // Kept, because each call creates the level anew.
        _next = Mode.StageLevel.GetNextStageLevel();
        _marchesOn = Mode.CanMarchOnTo(_next);
        _cheered = 0;
    }

    /// <summary>
    /// Marching on skips the base's closing and just waits. Time is scaled by the slot: at a
    /// TimeScale of 2, a cheerDuration of 3 is reached after 1.5 of clock time.
    /// </summary>
    protected override bool ClosePicture() => _marchesOn ? (_cheered += Clock.Delta * Slot.TimeScale) >= Mode.cheerDuration : base.ClosePicture();

    protected override void OnFadedOut()
    {
        // The level is set before the branch, so both playing on and the clean-up find the new
        // one.
        Slot.SetStageLevel(_next);
        if (_marchesOn) Slot.PlayOn(Mode);
        else GoTo(Mode.StateIds.CleanUp);
    }
}

/// <summary>The foes walk away while the party gets up, then the party marches on to the previous level.</summary>
public sealed class TourModeDefeatState(MarchingModeStateMachine modeAI) : MarchingDefeatState(modeAI)
{
    private GameStageLevel? _previous;
    private bool _marchesOn;
    private float _left;

    protected override void OnEnter()
    {
        base.OnEnter();
        _previous = Mode.StageLevel.GetPrevStageLevel();
        _marchesOn = Mode.CanMarchOnTo(_previous);
        _left = 0;
    }

    protected override bool ClosePicture()
    {
        if (!_marchesOn) return base.ClosePicture();
        // Zero means that nothing has been added yet, so the foes turn and the fallen rise when
        // closing begins, not on entering.
        if (_left == 0)
        {
            Mode.TurnFoes();
            Mode.PlayFallen(Mode.risingState);
        }
        _left += Mode.LeadFoesAway();
        return _left >= Mode.leaveDuration;
    }

    protected override void OnOver()
    {
        Slot.SetStageLevel(_previous);
        if (_marchesOn) Slot.PlayOn(Mode);
        else GoTo(Mode.StateIds.CleanUp);
    }
}

/// <summary>The battle is broken off: its foes walk away, and the party marches on to the stage that its lane was given.</summary>
public sealed class TourModePauseState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI)
{
    private float _left;

    protected override void OnEnter()
    {
        _left = 0;
        Mode.ForceSetLiveCharacterStates(Mode.CharacterStateIds.Cinematic);
        Mode.TurnFoes();
        Mode.PlayFallen(Mode.returningState);
    }

    protected override void OnUpdate()
    {
        _left += Mode.LeadFoesAway();
        // No level is set here, unlike after a victory or defeat: the slot plays on with what it
        // already holds.
        if (_left >= Mode.leaveDuration) Slot.PlayOn(Mode);
    }
}

public sealed class TourModeCleanUpState(MarchingModeStateMachine modeAI) : MarchingCleanUpState(modeAI);
