/*
 * Runs a trial's countdown as a state machine whose states raise the timer's events on entry and
 * pick their successor in Update. Start waits until the battle is playing, Live shows the
 * remaining time, Hurry takes over near the end, and Ring gives way to Sleep after a pause. No
 * state here leads into Snooze, or out of it or Sleep.
 */
using Corvane.EngineTools.FiniteStateMachine;

namespace Stellan.Beta;

/// <summary>Controls what a trial's countdown does.</summary>
public sealed class TimerStateMachine : StateMachine
{
    public TimerStateMachine(UITrialPopupTimer timer)
    {
        // Set before the states are created, because they read it through the machine.
        Timer = timer;
        InitializeStates(
        [
            new TimerStartState(this), new TimerLiveState(this), new TimerHurryState(this),
            new TimerSnoozeState(this), new TimerRingState(this), new TimerSleepState(this),
        ]);
    }

    public UITrialPopupTimer Timer { get; }
}

public abstract class TimerState<T>(TimerStateMachine machine) : StateMachine.State where T : TimerState<T>
{
    /// <summary>
    /// Each closed generic type has its own copy, so TimerLiveState.StateId is "TimerLiveState".
    /// </summary>
    public static readonly string StateId = typeof(T).Name;

    public override string Id => StateId;

    public override int Index => 0;

    protected UITrialPopupTimer Timer => machine.Timer;

    public override void Update() { }

    public override void Exit() { }

    public override void Dispose() { }

    protected void GoTo(string stateId) => machine.SetState(stateId);
}

/// <summary>Base of the states in which the time runs.</summary>
public abstract class TimerActiveState<T>(TimerStateMachine machine) : TimerState<T>(machine) where T : TimerActiveState<T>
{
    public override void Update()
    {
        // After a trial has ended, its clock stays for a moment, although the next battle has no time limit.
        if (!Timer.IsPlaying || Timer.Stage!.Slot is not { TimeLimit: > 0 } slot) return;
        float left = slot.TimeRemaining;
        Timer.Show(left);
        // At zero, AfterTimerUpdate is skipped, so Live goes straight to Ring if one long frame
        // uses up both the warning time and the rest.
        if (left > 0) AfterTimerUpdate();
        else GoTo(TimerRingState.StateId);
    }

    protected abstract void AfterTimerUpdate();
}

public sealed class TimerStartState(TimerStateMachine machine) : TimerState<TimerStartState>(machine)
{
    public override void Enter()
    {
        // Without a time limit the shown time stays untouched, but the ready event is still
        // raised.
        if (Timer.StageLevel is { TimeLimit: > 0 } level) Timer.Show(level.TimeLimit);
        Timer.onReadyEvent.Invoke();
    }

    public override void Update()
    {
        if (Timer.IsPlaying) GoTo(TimerLiveState.StateId);
    }
}

public sealed class TimerLiveState(TimerStateMachine machine) : TimerActiveState<TimerLiveState>(machine)
{
    public override void Enter() => Timer.onLiveEvent.Invoke();

    protected override void AfterTimerUpdate()
    {
        // The bound is included: with a warningTime of 10, exactly 10 left already changes the
        // state.
        if (Timer.IsPlaying && Timer.Stage!.Slot!.TimeRemaining <= Timer.warningTime) GoTo(TimerHurryState.StateId);
    }
}

public sealed class TimerHurryState(TimerStateMachine machine) : TimerActiveState<TimerHurryState>(machine)
{
    public override void Enter() => Timer.onHurryEvent.Invoke();

    protected override void AfterTimerUpdate() { }
}

public sealed class TimerSnoozeState(TimerStateMachine machine) : TimerState<TimerSnoozeState>(machine)
{
    public override void Enter() => Timer.onSnoozeEvent.Invoke();
}

public sealed class TimerRingState(TimerStateMachine machine) : TimerState<TimerRingState>(machine)
{
    private float _yieldDuration;

    public override void Enter()
    {
        Timer.onRingEvent.Invoke();
        // The state object is reused, so time from an earlier ring would otherwise shorten this
        // one.
        _yieldDuration = 0;
    }

    public override void Update()
    {
        _yieldDuration += Clock.Delta;
        if (_yieldDuration >= Timer.sleepInterval) GoTo(TimerSleepState.StateId);
    }
}

public sealed class TimerSleepState(TimerStateMachine machine) : TimerState<TimerSleepState>(machine)
{
    public override void Enter() => Timer.onSleepEvent.Invoke();
}
