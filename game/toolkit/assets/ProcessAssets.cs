namespace Corvane.EngineTools.Assets.ProcessAssets;

/// <summary>A step that an animator's state begins, tests and completes.</summary>
public abstract class AbstractProcessAssetBase : AbstractAsset
{
    public virtual void OnStateMachineEnter(Animator animator, int stateMachinePathHash) { }

    public bool IsComplete() => Validate();

    public abstract void OnComplete();

    protected abstract bool Validate();
}

public abstract class AbstractProcessAsset<TParam1> : AbstractProcessAssetBase
{
    public abstract void Initialize(TParam1 param1);
}
