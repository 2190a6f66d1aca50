/*
 * Forwards an animator's state callbacks to an authored asset, so that the reaction to a state is
 * written in the asset and not in the behaviour. The abstract base receives the callbacks and
 * passes each one, with its arguments unchanged, to the object that Asset returns. The sealed
 * classes differ only in the type of asset they accept.
 */
namespace Corvane.EngineTools.AnimatorHelper;

/// <summary>Passes the callbacks of an animator's state to an asset.</summary>
public abstract class AbstractAnimatorState : StateBehaviour
{
    /// <summary>
    /// Read again for each callback, so an asset assigned later receives the next one. Null is
    /// allowed, and the callback then does nothing.
    /// </summary>
    protected abstract IAnimatorStateAsset? Asset { get; }

    protected override void OnStateMachineEnter(Animator animator, int stateMachinePathHash) => Asset?.OnStateMachineEnter(animator, stateMachinePathHash);
    protected override void OnStateMachineExit(Animator animator, int stateMachinePathHash) => Asset?.OnStateMachineExit(animator, stateMachinePathHash);
    protected override void OnStateEnter(Animator animator, AnimationStateInfo state, int layer) => Asset?.OnStateEnter(animator, state, layer);
    protected override void OnStateUpdate(Animator animator, AnimationStateInfo state, int layer) => Asset?.OnStateUpdate(animator, state, layer);
    protected override void OnStateExit(Animator animator, AnimationStateInfo state, int layer) => Asset?.OnStateExit(animator, state, layer);
}

public sealed class AnimatorState : AbstractAnimatorState
{
    /// <summary>The asset that receives the callbacks.</summary>
    [Authored] public AbstractAnimatorStateAsset? asset;

    protected override IAnimatorStateAsset? Asset => asset;
}

public sealed class GameObjectState : AbstractAnimatorState
{
    /// <summary>The asset that receives the callbacks.</summary>
    [Authored] public GameObjectStateAsset? asset;

    protected override IAnimatorStateAsset? Asset => asset;
}

public sealed class GamePlayState : AbstractAnimatorState
{
    /// <summary>The asset that receives the callbacks.</summary>
    [Authored] public GamePlayStateAsset? asset;

    protected override IAnimatorStateAsset? Asset => asset;
}
