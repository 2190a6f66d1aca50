namespace Stellan.Beta;

/// <summary>Provides a world to all objects below it.</summary>
public sealed class DimensionAssetInstanceContextHolder : AssetInstanceContextHolder<DimensionAssetInstanceContext, DimensionAsset, DimensionAssetInstance>
{
    protected override DimensionAssetInstance? Find(DimensionAsset value) => DataHub.Dimensions[value];

    protected override DimensionAssetInstanceContext ContextOf(DimensionAssetInstance value) => value.Context;
}
