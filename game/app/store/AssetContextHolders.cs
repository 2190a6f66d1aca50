namespace Stellan.Beta;

/// <summary>Provides the state of the monthly delivery to all objects below it.</summary>
public sealed class ProductManagerContextHolder : ContextHolder<ProductManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Product.Context;
}

/// <summary>Provides which lists contain new offers to all objects below it.</summary>
public sealed class PopupManagerContextHolder : ContextHolder<PopupManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Popup.Context;
}

/// <summary>Provides a product to all objects below it.</summary>
public sealed class ProductContextHolder : AssetInstanceContextHolder<ProductAssetInstanceContext, ProductAsset, ProductAssetInstance>
{
    protected override ProductAssetInstance? Find(ProductAsset value) => DataHub.Products[value];

    protected override ProductAssetInstanceContext ContextOf(ProductAssetInstance value) => value.Context;
}

/// <summary>Provides an offer to all objects below it.</summary>
public sealed class PopupContextHolder : AssetInstanceContextHolder<PopupAssetInstanceContext, PopupAsset, PopupAssetInstance>
{
    protected override PopupAssetInstance? Find(PopupAsset value) => DataHub.Popups[value];

    protected override PopupAssetInstanceContext ContextOf(PopupAssetInstance value) => value.Context;
}

/// <summary>Provides a pass to all objects below it.</summary>
public sealed class MembershipAssetInstanceContextHolder : AssetInstanceContextHolder<MembershipAssetInstanceContext, MembershipAsset, MembershipAssetInstance>
{
    protected override MembershipAssetInstance? Find(MembershipAsset value) => DataHub.Memberships[value];

    protected override MembershipAssetInstanceContext ContextOf(MembershipAssetInstance value) => value.Context;
}

/// <summary>Provides a level of a pass to all objects below it.</summary>
public sealed class MembershipLevelContextHolder : PartContextHolder<MembershipLevelContext>
{
    public void SetContext(MembershipLevel? level) => SetContext(level?.Context);
}

/// <summary>Provides whether a shelf has new products to all objects below it.</summary>
public sealed class MarketProductCollectionAssetInstanceContextHolder : ContextHolder<MarketProductCollectionAssetInstanceContext>
{
    /// <summary>The shelf.</summary>
    [Authored] public MarketProductType type = MarketProductType.Loft;

    public MarketProductCollectionAssetInstance? Collection { get; private set; }

    public void SetContext() => SetContext(type);

    public void SetContext(MarketProductType value)
    {
        Collection = ProjectManager.I.Market.GetProductCollection(value);
        Context = Collection?.Context;
    }

    public void RemoveContext() => (Collection, Context) = (null, null);

    protected override void OnCreate() => SetContext();

    protected override void OnDestroy() => RemoveContext();
}
