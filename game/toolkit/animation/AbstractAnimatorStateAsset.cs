/*
 * Gives assets a common frame for reacting to an animator's states. Each public callback first
 * calls its protected hook, which a subclass overrides if it needs it; entering, updating and
 * leaving a state then also keep and log the time. The two counters belong to the asset and not to
 * an animator, so animators that share an asset also share them.
 */
using AbstractAsset = Corvane.EngineTools.Assets.AbstractAsset;

namespace Corvane.EngineTools.AnimatorHelper;

public interface IAnimatorStateAsset
{
    void OnStateMachineEnter(Animator animator, int stateMachinePathHash);
    void OnStateMachineExit(Animator animator, int stateMachinePathHash);
    void OnStateEnter(Animator animator, AnimationStateInfo stateInfo, int layerIndex);
    void OnStateUpdate(Animator animator, AnimationStateInfo stateInfo, int layerIndex);
    void OnStateExit(Animator animator, AnimationStateInfo stateInfo, int layerIndex);
}

/// <summary>Base of what happens while an animator is in a state. One asset can serve several animators.</summary>
public abstract class AbstractAnimatorStateAsset : AbstractAsset, IAnimatorStateAsset
{
    /// <summary>Whether the duration of the state is written to the log.</summary>
    [Authored] public bool logStateExecutionTime;

    /// <summary>Seconds since the state was entered. Counted only with logStateExecutionTime.</summary>
    public float StateExecutionTime { get; private set; }

    /// <summary>
    /// Seconds collected towards the next log line from OnStateUpdate, which sets it back to 0.
    /// </summary>
    public float LogDelta { get; private set; }

    public void OnStateMachineEnter(Animator animator, int stateMachinePathHash) => OnStateMachineEnterRoutine(animator, stateMachinePathHash);

    public void OnStateMachineExit(Animator animator, int stateMachinePathHash) => OnStateMachineExitRoutine(animator, stateMachinePathHash);

    /// <summary>
    /// The hook runs before the reset, so it still sees the time of the previous stay.
    /// </summary>
    public void OnStateEnter(Animator animator, AnimationStateInfo stateInfo, int layerIndex)
    {
        OnStateEnterRoutine(animator, stateInfo, layerIndex);
        (StateExecutionTime, LogDelta) = (0, 0);
        LogTime(nameof(OnStateEnter));
    }

    public void OnStateUpdate(Animator animator, AnimationStateInfo stateInfo, int layerIndex)
    {
        OnStateUpdateRoutine(animator, stateInfo, layerIndex);
        if (!logStateExecutionTime) return;
        StateExecutionTime += Clock.Delta;
        // The test comes before the addition. With frames of 0.25 s, four frames bring LogDelta to
        // 1, and the fifth logs 1.25 s and starts again from 0.
        if (LogDelta < 1)
        {
            LogDelta += Clock.Delta;
            return;
        }
        LogTime(nameof(OnStateUpdate));
        LogDelta = 0;
    }

    /// <summary>
    /// The time isn't cleared here, so it can be read until the next entry.
    /// </summary>
    public void OnStateExit(Animator animator, AnimationStateInfo stateInfo, int layerIndex)
    {
        OnStateExitRoutine(animator, stateInfo, layerIndex);
        LogTime(nameof(OnStateExit));
    }

    /// <summary>
    /// Empty rather than abstract, so a subclass writes only the hooks it uses.
    /// </summary>
    protected virtual void OnStateMachineEnterRoutine(Animator animator, int stateMachinePathHash) { }
    protected virtual void OnStateMachineExitRoutine(Animator animator, int stateMachinePathHash) { }
    protected virtual void OnStateEnterRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) { }
    protected virtual void OnStateUpdateRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) { }
    protected virtual void OnStateExitRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) { }

    private void LogTime(string step)
    {
        // The invariant culture keeps the decimal point the same in every language.
        if (logStateExecutionTime) Log.Info(string.Create(CultureInfo.InvariantCulture, $"[AnimatorState.{Id}.{step}] StateExecutionTime = {StateExecutionTime}s"));
    }
}
