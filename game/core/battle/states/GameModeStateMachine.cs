/*
 * Keeps the timer of one battle and announces each state change to the slot. A state calls
 * ResetTimer and later StartTimer; while it lets the time run, AddTimerDelta adds the elapsed time
 * in the physics step and UpdateTimer looks for the end of it in the frame update. The flags
 * decide which of these calls take effect, while the slot holds the time itself.
 */
using Corvane.EngineTools.FiniteStateMachine;

namespace Corvane.Halcyte.GameModes;

public interface IGameModeStateMachine
{
    bool HasTimeLimit { get; }
}

/// <summary>State machine of one battle, with its timer.</summary>
public class GameModeStateMachine(GameMode mode) : StateMachine, IGameModeStateMachine
{
    public GameMode GenericMode => mode;

    public bool HasTimeLimit { get; private set; }
    public bool IsTimerStarted { get; private set; }
    public bool IsTimedOut { get; private set; }

    /// <summary>Whether the time can still run out.</summary>
    public bool IsTimerLive { get; private set; }

    /// <summary>Changes the state and reports the one that the change ended in.</summary>
    public override void SetState(string stateId)
    {
        // A state's OnEnter can call SetState again, so CurrentState is read only after this call
        // returns.
        base.SetState(stateId);
        var slot = mode.Slot;
        PingSystem.Ping(slot, new GameSlotStateChanged(slot.Id, slot.StageId, CurrentState?.Id ?? ""));
        PingSystem.Ping(slot, new GameSlotSaveDataChangedEvent(slot.Id));
    }

    public virtual void LateUpdate() { }

    public void ResetTimer()
    {
        HasTimeLimit = IsTimerStarted = IsTimedOut = IsTimerLive = false;
        mode.Slot.ResetTimer(0);
    }

    public void StartTimer()
    {
        int limit = mode.StageLevel.TimeLimit;
        (IsTimerStarted, IsTimedOut) = (true, false);
        // A limit of 0 or less means an untimed battle: both flags are false, so AddTimerDelta and
        // UpdateTimer do nothing.
        HasTimeLimit = IsTimerLive = limit > 0;
        mode.Slot.ResetTimer(limit);
    }

    public void AddTimerDelta()
    {
        if (HasTimeLimit && IsTimerStarted && IsTimerLive && !IsTimedOut) mode.Slot.AddElapsedTime(Clock.PhysicsDelta);
    }

    /// <summary>Returns true in the frame in which the time runs out.</summary>
    public bool UpdateTimer(Action? timeOutCallback)
    {
        if (!HasTimeLimit || !IsTimerStarted || !IsTimerLive) return false;
        IsTimedOut = IsTimedOut || mode.Slot.TimeRemaining <= 0;
        if (!IsTimedOut) return false;
        timeOutCallback?.Invoke();
        // Cleared after the callback, so the callback runs once per StartTimer. A callback that
        // restarted the timer would be overruled here.
        IsTimerLive = false;
        return true;
    }

    public void DebugTimer()
    {
        var text = new System.Text.StringBuilder().AppendLine(mode.Slot.Name);
        foreach (var (name, value) in new[] { ("IsTimerStarted", IsTimerStarted), ("IsTimedOut", IsTimedOut), ("IsTimerLive", IsTimerLive), ("HasTimeLimit", HasTimeLimit) })
            text.AppendLine($"{name}: {value}");
        if (IsTimerStarted)
            text.AppendLine(CultureInfo.InvariantCulture, $"TimeLimit: {mode.StageLevel.TimeLimit}").AppendLine(CultureInfo.InvariantCulture, $"TimeRemaining: {mode.Slot.TimeRemaining}");
        Log.Warning(text.ToString());
    }
}
