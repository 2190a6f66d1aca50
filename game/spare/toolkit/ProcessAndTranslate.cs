namespace Corvane.EngineTools.AnimatorHelper;

/// <summary>
/// Runs processes while an animator's state is active, and sets a parameter of the animator afterwards. The processes are authored on the
/// state itself.
/// </summary>
public sealed class ProcessAndTranslate : AbstractAnimatorState
{
    /// <summary>The processes, in their order.</summary>
    [Authored] public AbstractAnimatorStateProcessAsset[] processes = [];

    /// <summary>The parameter that is set when all processes are finished.</summary>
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
