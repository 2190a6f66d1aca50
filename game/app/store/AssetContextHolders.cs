namespace Stellan.Beta;

/// <summary>Shows the monthly delivery to everything below it.</summary>
public sealed class ProductManagerContextHolder : ContextHolder<ProductManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Product.Context;
}

/// <summary>Shows where offers wait to everything below it.</summary>
public sealed class PopupManagerContextHolder : ContextHolder<PopupManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Popup.Context;
}

/// <summary>Shows a product to everything below it.</summary>
public sealed class ProductContextHolder : AssetInstanceContextHolder<ProductAssetInstanceContext, ProductAsset, ProductAssetInstance>
{
    protected override ProductAssetInstance? Find(ProductAsset value) => DataHub.Products[value];

    protected override ProductAssetInstanceContext ContextOf(ProductAssetInstance value) => value.Context;
}

/// <summary>Shows an offer to everything below it.</summary>
public sealed class PopupContextHolder : AssetInstanceContextHolder<PopupAssetInstanceContext, PopupAsset, PopupAssetInstance>
{
    protected override PopupAssetInstance? Find(PopupAsset value) => DataHub.Popups[value];

    protected override PopupAssetInstanceContext ContextOf(PopupAssetInstance value) => value.Context;
}

/// <summary>Shows a pass to everything below it.</summary>
public sealed class MembershipAssetInstanceContextHolder : AssetInstanceContextHolder<MembershipAssetInstanceContext, MembershipAsset, MembershipAssetInstance>
{
    protected override MembershipAssetInstance? Find(MembershipAsset value) => DataHub.Memberships[value];

    protected override MembershipAssetInstanceContext ContextOf(MembershipAssetInstance value) => value.Context;
}

/// <summary>Shows a level of a pass to everything below it.</summary>
public sealed class MembershipLevelContextHolder : PartContextHolder<MembershipLevelContext>
{
    public void SetContext(MembershipLevel? level) => SetContext(level?.Context);
}

/// <summary>Shows whether a shelf has new goods to everything below it.</summary>
public sealed class MarketProductCollectionAssetInstanceContextHolder : ContextHolder<MarketProductCollectionAssetInstanceContext>
{
    /// <summary>The shelf whose news are shown.</summary>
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
