namespace Stellan.Beta;

/// <summary>Provides the run-time instance of an authored asset to all objects below it.</summary>
public abstract class AssetInstanceContextHolder<TContext, TAsset, TInstance> : ContextHolder<TContext>
    where TContext : AbstractContext where TAsset : AbstractAsset where TInstance : AbstractAssetInstance<TInstance, TAsset>
{
    /// <summary>The asset that is shown from the start.</summary>
    [Authored] public TAsset? asset;

    public TAsset? Asset { get; private set; }

    public TInstance? AssetInstance { get; private set; }

    public void SetContext() => SetContext(asset);

    public void SetContext(TAsset? value)
    {
        if (value != null) SetContext(Find(value));
    }

    public void SetContext(TInstance? value)
    {
        if (value == null) return;
        RemoveContext();
        (Asset, AssetInstance) = (value.Asset, value);
        Context = ContextOf(value);
    }

    public void RemoveContext()
    {
        if (Context == null) return;
        Context = null;
        (Asset, AssetInstance) = (null, null);
    }

    protected abstract TInstance? Find(TAsset value);

    protected abstract TContext ContextOf(TInstance value);

    protected override void OnCreate() => SetContext();

    protected override void OnDestroy() => RemoveContext();
}
