using System.Runtime.CompilerServices;
using Corvane.EngineTools.Assets.ProcessAssets;

namespace Corvane.EngineTools.AnimatorHelper;

/// <summary>A step that an animator waits for.</summary>
public abstract class AbstractAnimatorStateProcessAsset : AbstractProcessAsset<Animator>;

/// <summary>Runs its steps one after the other, then sets a parameter that lets the animator change its state.</summary>
public class ProcessAndTranslateAnimatorStateAsset : AbstractAnimatorStateAsset
{
    /// <summary>Steps, in this order.</summary>
    [Authored] public AbstractAnimatorStateProcessAsset[] processes = [];

    /// <summary>Parameter that is set when all steps are complete.</summary>
    [Authored] public AnimatorProperty translation = new();

    // Several animators can be in this state at the same time.
    private readonly ConditionalWeakTable<Animator, ProcessRun> _runs = [];

    public void Translate(Animator animator) => animator.Set(translation);

    protected override void OnStateMachineEnterRoutine(Animator animator, int stateMachinePathHash) =>
        _runs.AddOrUpdate(animator, new ProcessRun(processes, animator, stateMachinePathHash));

    protected override void OnStateUpdateRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex)
    {
        if (_runs.TryGetValue(animator, out var run) && run.Step(animator)) Translate(animator);
    }
}

public class GameObjectStateAsset : ProcessAndTranslateAnimatorStateAsset;

/// <summary>The progress of one animator through the steps.</summary>
internal sealed class ProcessRun
{
    private readonly AbstractAnimatorStateProcessAsset[] _processes;
    private int _next;
    private AbstractAnimatorStateProcessAsset? _currentJob;
    private bool _isTranslated;

    public ProcessRun(AbstractAnimatorStateProcessAsset[] processes, Animator animator, int stateMachinePathHash)
    {
        _processes = processes;
        foreach (var process in processes) process.OnStateMachineEnter(animator, stateMachinePathHash);
    }

    /// <summary>Continues with the steps. Returns true once, when all of them are complete.</summary>
    public bool Step(Animator animator)
    {
        if (_isTranslated) return false;
        if (_currentJob != null)
        {
            if (!_currentJob.IsComplete()) return false;
            _currentJob.OnComplete();
            _currentJob = null;
            return false;
        }
        if (_next == _processes.Length) return _isTranslated = true;
        _currentJob = _processes[_next++];
        _currentJob.Initialize(animator);
        return false;
    }
}
