namespace Stellan.Beta;

/// <summary>Shows a dimension to everything below it.</summary>
public sealed class DimensionAssetInstanceContextHolder : ContextHolder<DimensionAssetInstanceContext>
{
    /// <summary>What it shows from the start.</summary>
    [Authored] public DimensionAsset? asset;

    public DimensionAsset? Asset { get; private set; }

    public DimensionAssetInstance? AssetInstance { get; private set; }

    public void SetContext(DimensionAsset? value)
    {
        if (value == null) return;
        (Asset, AssetInstance) = (value, DataHub.Dimensions[value]);
        Context = AssetInstance?.Context;
    }

    public void RemoveContext() => (Asset, AssetInstance, Context) = (null, null, null);

    protected override void OnCreate() => SetContext(asset);

    protected override void OnDestroy() => RemoveContext();
}
