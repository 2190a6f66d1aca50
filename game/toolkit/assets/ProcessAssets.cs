namespace Corvane.EngineTools.Assets.ProcessAssets;

/// <summary>Base of steps of an animator's state. A step is started, checked until it is complete, and then completed.</summary>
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
