namespace Corvane.EngineTools.AnimatorHelper;

/// <summary>The same work, authored on the state itself.</summary>
public sealed class ProcessAndTranslate : AbstractAnimatorState
{
    /// <summary>The work, in order.</summary>
    [Authored] public AbstractAnimatorStateProcessAsset[] processes = [];

    /// <summary>Set when all work is done.</summary>
    [Authored] public AnimatorProperty translation = new();

    private ProcessRun? _run;

    protected override IAnimatorStateAsset? Asset => null;

    public void Translate(Animator animator) => animator.Set(translation);

    protected override void OnStateMachineEnter(Animator animator, int stateMachinePathHash) => _run = new ProcessRun(processes, animator, stateMachinePathHash);

    protected override void OnStateUpdate(Animator animator, AnimationStateInfo state, int layer)
    {
        if (_run?.Step(animator) == true) Translate(animator);
    }
}
