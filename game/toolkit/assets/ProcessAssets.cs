namespace Corvane.EngineTools.Assets.ProcessAssets;

/// <summary>A step that an animator's state begins, tests and completes.</summary>
public abstract class AbstractProcessAssetBase : AbstractAsset
{
    public virtual void OnStateMachineEnter(Animator animator, int stateMachinePathHash) { }

    public bool IsComplete() => Validate();

    public abstract void OnComplete();

    protected abstract bool Validate();
}

public abstract class AbstractProcessAsset : AbstractProcessAssetBase
{
    public abstract void Initialize();
}

public abstract class AbstractProcessAsset<TParam1> : AbstractProcessAssetBase
{
    public abstract void Initialize(TParam1 param1);
}

public abstract class AbstractProcessAsset<TParam1, TParam2> : AbstractProcessAssetBase
{
    public abstract void Initialize(TParam1 param1, TParam2 param2);
}

public abstract class AbstractProcessAsset<TParam1, TParam2, TParam3> : AbstractProcessAssetBase
{
    public abstract void Initialize(TParam1 param1, TParam2 param2, TParam3 param3);
}

public abstract class AbstractProcessAsset<TParam1, TParam2, TParam3, TParam4> : AbstractProcessAssetBase
{
    public abstract void Initialize(TParam1 param1, TParam2 param2, TParam3 param3, TParam4 param4);
}
