/*
 * Connects an animator's callbacks to assets that hold the behaviour. The classes derived from
 * AbstractAnimatorState sit on the animator's states and forward each callback to their asset,
 * whose base class calls a hook and then keeps the time for the log. The concrete assets invoke
 * wired events, set animator parameters, or work through a queue of processes before they set one
 * parameter. Counters and queue are fields of the asset, so they are shared wherever the same
 * asset is used. AnimationEventListener stands apart and finds a wired callback by the text of an
 * animation event.
 */
using System.Globalization;
using Corvane.EngineTools.Assets;
using Corvane.EngineTools.Assets.ProcessAssets;
using Engine;

namespace Corvane.EngineTools.AnimatorHelper;

/// <summary>
/// The forwarding classes know their assets only through this interface, so they work with whatever
/// type a subclass returns.
/// </summary>
public interface IAnimatorStateAsset
{
    void OnStateMachineEnter(Animator animator, int stateMachinePathHash);
    void OnStateMachineExit(Animator animator, int stateMachinePathHash);
    void OnStateEnter(Animator animator, AnimationStateInfo stateInfo, int layerIndex);
    void OnStateUpdate(Animator animator, AnimationStateInfo stateInfo, int layerIndex);
    void OnStateExit(Animator animator, AnimationStateInfo stateInfo, int layerIndex);
}

/// <summary>Lets an asset take part in an animator's state.</summary>
public abstract class AbstractAnimatorState : StateBehaviour
{
    /// <summary>
    /// Read again at each callback, so a changed asset takes effect with the next one. Null is
    /// allowed and makes the state do nothing.
    /// </summary>
    protected abstract IAnimatorStateAsset? Asset { get; }

    protected override void OnStateMachineEnter(Animator animator, int stateMachinePathHash) => Asset?.OnStateMachineEnter(animator, stateMachinePathHash);
    protected override void OnStateMachineExit(Animator animator, int stateMachinePathHash) => Asset?.OnStateMachineExit(animator, stateMachinePathHash);
    protected override void OnStateEnter(Animator animator, AnimationStateInfo state, int layer) => Asset?.OnStateEnter(animator, state, layer);
    protected override void OnStateUpdate(Animator animator, AnimationStateInfo state, int layer) => Asset?.OnStateUpdate(animator, state, layer);
    protected override void OnStateExit(Animator animator, AnimationStateInfo state, int layer) => Asset?.OnStateExit(animator, state, layer);
}

/// <summary>
/// Accepts any kind of state asset; the two classes below differ only in the narrower type of their
/// field.
/// </summary>
public sealed class AnimatorState : AbstractAnimatorState
{
    /// <summary>What takes part.</summary>
    [Authored] public AbstractAnimatorStateAsset? asset;

    protected override IAnimatorStateAsset? Asset => asset;
}

public sealed class GameObjectState : AbstractAnimatorState
{
    /// <summary>What takes part.</summary>
    [Authored] public GameObjectStateAsset? asset;

    protected override IAnimatorStateAsset? Asset => asset;
}

public sealed class GamePlayState : AbstractAnimatorState
{
    /// <summary>What takes part.</summary>
    [Authored] public GamePlayStateAsset? asset;

    protected override IAnimatorStateAsset? Asset => asset;
}

/// <summary>Something that happens while an animator is in a state. Shared by all who use it.</summary>
public abstract class AbstractAnimatorStateAsset : AbstractAsset, IAnimatorStateAsset
{
    /// <summary>Logs how long the state lasts.</summary>
    [Authored] public bool logStateExecutionTime;

    /// <summary>Seconds in the state.</summary>
    public float StateExecutionTime { get; private set; }

    /// <summary>
    /// Seconds since the last periodic log line; counted only while logging is on.
    /// </summary>
    public float LogDelta { get; private set; }

    public void OnStateMachineEnter(Animator animator, int stateMachinePathHash) => OnStateMachineEnterRoutine(animator, stateMachinePathHash);

    public void OnStateMachineExit(Animator animator, int stateMachinePathHash) => OnStateMachineExitRoutine(animator, stateMachinePathHash);

    /// <summary>
    /// The hook comes first and can still read the time of the previous stay; after that both
    /// counters start from 0.
    /// </summary>
    public void OnStateEnter(Animator animator, AnimationStateInfo stateInfo, int layerIndex)
    {
        OnStateEnterRoutine(animator, stateInfo, layerIndex);
        (StateExecutionTime, LogDelta) = (0, 0);
        LogTime(nameof(OnStateEnter));
    }

    /// <summary>
    /// The hook runs in every update, but the counters move only if logging is on.
    /// </summary>
    public void OnStateUpdate(Animator animator, AnimationStateInfo stateInfo, int layerIndex)
    {
        OnStateUpdateRoutine(animator, stateInfo, layerIndex);
        if (!logStateExecutionTime) return;
        StateExecutionTime += Clock.Delta;
        // Tested before adding, so the update after the one that reaches 1 writes the line. With
        // frames of 0.5 s, the third logs 1.5 s and the sixth 3 s.
        if (LogDelta < 1)
        {
            LogDelta += Clock.Delta;
            return;
        }
        LogTime(nameof(OnStateUpdate));
        LogDelta = 0;
    }

    public void OnStateExit(Animator animator, AnimationStateInfo stateInfo, int layerIndex)
    {
        OnStateExitRoutine(animator, stateInfo, layerIndex);
        // Logs the time up to the last update, since leaving adds nothing.
        LogTime(nameof(OnStateExit));
    }

    /// <summary>
    /// All five hooks are abstract, so a concrete asset has to state each one, with an empty body
    /// where nothing happens.
    /// </summary>
    protected abstract void OnStateMachineEnterRoutine(Animator animator, int stateMachinePathHash);
    protected abstract void OnStateMachineExitRoutine(Animator animator, int stateMachinePathHash);
    protected abstract void OnStateEnterRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex);
    protected abstract void OnStateUpdateRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex);
    protected abstract void OnStateExitRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex);

    private void LogTime(string step)
    {
        if (logStateExecutionTime) Log.Info(string.Create(CultureInfo.InvariantCulture, $"[AnimatorState.{Id}.{step}] StateExecutionTime = {StateExecutionTime}s"));
    }
}

/// <summary>
/// Adds no members; it serves as the type that a GamePlayState accepts.
/// </summary>
public abstract class GamePlayStateAsset : AbstractAnimatorStateAsset;

/// <summary>Calls what is wired to the state.</summary>
public sealed class ExecuteEventsAnimatorStateAsset : AbstractAnimatorStateAsset
{
    /// <summary>The state begins.</summary>
    [Authored] public BindableEvent onEnterEvent { get; } = new();

    /// <summary>Every frame of the state.</summary>
    [Authored] public BindableEvent onUpdateEvent { get; } = new();

    /// <summary>The state ends.</summary>
    [Authored] public BindableEvent onExitEvent { get; } = new();

    protected override void OnStateMachineEnterRoutine(Animator animator, int stateMachinePathHash) { }
    protected override void OnStateMachineExitRoutine(Animator animator, int stateMachinePathHash) { }
    /// <summary>
    /// The wired handlers aren't given the animator or the state.
    /// </summary>
    protected override void OnStateEnterRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) => onEnterEvent.Invoke();
    protected override void OnStateUpdateRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) => onUpdateEvent.Invoke();
    protected override void OnStateExitRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) => onExitEvent.Invoke();
}

/// <summary>Sets parameters.</summary>
public sealed class SetParamsAnimatorStateAsset : AbstractAnimatorStateAsset
{
    /// <summary>When the state begins.</summary>
    [Authored] public AnimatorProperty[] onEnterProperties = [];

    /// <summary>Every frame of the state.</summary>
    [Authored] public AnimatorProperty[] onUpdateProperties = [];

    /// <summary>When the state ends.</summary>
    [Authored] public AnimatorProperty[] onExitProperties = [];

    protected override void OnStateMachineEnterRoutine(Animator animator, int stateMachinePathHash) { }
    protected override void OnStateMachineExitRoutine(Animator animator, int stateMachinePathHash) { }
    protected override void OnStateEnterRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) => SetAll(animator, onEnterProperties);
    /// <summary>
    /// Sets the values again in every update, so a change made elsewhere in the meantime is
    /// overwritten.
    /// </summary>
    protected override void OnStateUpdateRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) => SetAll(animator, onUpdateProperties);
    protected override void OnStateExitRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) => SetAll(animator, onExitProperties);

    /// <summary>
    /// Goes in array order, so of two values for the same parameter the later one stays. An entry
    /// without a key is skipped by Set, and an unknown type throws and leaves the rest unset.
    /// </summary>
    private static void SetAll(Animator animator, AnimatorProperty[] properties)
    {
        foreach (var property in properties) animator.Set(property);
    }
}

/// <summary>Work that an animator waits for.</summary>
public abstract class AbstractAnimatorStateProcessAsset : AbstractProcessAsset<Animator>;

/// <summary>Does its work one after the other, then sets one parameter, by which the animator moves on.</summary>
public class ProcessAndTranslateAnimatorStateAsset : AbstractAnimatorStateAsset
{
    /// <summary>The work, in order.</summary>
    [Authored] public AbstractAnimatorStateProcessAsset[] processes = [];

    /// <summary>Set at the end.</summary>
    [Authored] public AnimatorProperty translation = new();

    private readonly Queue<AbstractAnimatorStateProcessAsset> _queue = new();
    /// <summary>
    /// Not null from the start of a process until its OnComplete has run; null means that the next
    /// update may take another from the queue.
    /// </summary>
    private AbstractAnimatorStateProcessAsset? _job;
    /// <summary>
    /// Keeps later updates from setting the parameter again until the state machine is entered
    /// anew.
    /// </summary>
    private bool _isTranslated;

    /// <summary>
    /// Doesn't touch _isTranslated, so after a call from outside, the end of the queue still sets
    /// the parameter.
    /// </summary>
    public void Translate(Animator animator) => animator.Set(translation);

    /// <summary>
    /// The work is refilled when the state machine is entered, not the single state, so entering
    /// the state again within the same machine continues where it was. A process that was still
    /// running is dropped without its OnComplete. Without this call the queue is empty, and the
    /// first update sets the parameter at once.
    /// </summary>
    protected override void OnStateMachineEnterRoutine(Animator animator, int stateMachinePathHash)
    {
        (_job, _isTranslated) = (null, false);
        _queue.Clear();
        foreach (var process in processes) _queue.Enqueue(process);
    }

    /// <summary>
    /// Takes one step per update: start a process, finish it, or set the parameter. Two processes
    /// that complete at once need five updates: start, finish, start, finish, set. With no
    /// processes the first update sets the parameter.
    /// </summary>
    protected override void OnStateUpdateRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex)
    {
        if (_isTranslated) return;
        if (_job != null)
        {
            // First asked in the update after Initialize, and then in each update until it returns
            // true.
            if (!_job.IsComplete()) return;
            _job.OnComplete();
            _job = null;
        }
        else if (_queue.TryDequeue(out _job))
        {
            // TryDequeue has already put the process into _job, so the next update checks it.
            _job.Initialize(animator);
        }
        else
        {
            Translate(animator);
            _isTranslated = true;
        }
    }

    protected override void OnStateMachineExitRoutine(Animator animator, int stateMachinePathHash) { }
    protected override void OnStateEnterRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) { }
    protected override void OnStateExitRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) { }
}

/// <summary>
/// Adds nothing to the queue's behaviour; it is the type that a GameObjectState accepts.
/// </summary>
public class GameObjectStateAsset : ProcessAndTranslateAnimatorStateAsset;

/// <summary>Calls what is wired to an animation's event.</summary>
public sealed class AnimationEventListener : Component
{
    /// <summary>By the event's text; the first counts.</summary>
    [Authored] public AnimationEventData[] data = [];

    /// <summary>
    /// The text has to match exactly, including upper and lower case. An id without an entry does
    /// nothing.
    /// </summary>
    public void InvokeAnimationEvent(string id) => Array.Find(data, d => d.id == id)?.callback.Invoke();
}

/// <summary>
/// One pair of text and callback, which AnimationEventListener searches in array order.
/// </summary>
public sealed class AnimationEventData
{
    /// <summary>The event's text.</summary>
    [Authored] public string id = "";

    /// <summary>The event came.</summary>
    [Authored] public BindableEvent callback { get; } = new();
}
