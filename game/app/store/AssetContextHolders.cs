namespace Stellan.Beta;

/// <summary>Shows the monthly delivery to everything below it.</summary>
public sealed class ProductManagerContextHolder : ManagerContextHolder<ProductManagerContext>
{
    protected override ProductManagerContext Find() => ProjectManager.I.Product.Context;
}

/// <summary>Shows where offers wait to everything below it.</summary>
public sealed class PopupManagerContextHolder : ManagerContextHolder<PopupManagerContext>
{
    protected override PopupManagerContext Find() => ProjectManager.I.Popup.Context;
}

/// <summary>Shows the state of something authored to everything below it.</summary>
public abstract class AssetInstanceContextHolder<TContext, TAsset, TInstance> : ContextHolder<TContext> where TContext : AbstractContext where TAsset : Stellan.AbstractAsset where TInstance : class
{
    /// <summary>What it shows from the start.</summary>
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
        (Asset, AssetInstance) = (AssetOf(value), value);
        Context = ContextOf(value);
    }

    public void RemoveContext()
    {
        if (Context == null) return;
        Context = null;
        (Asset, AssetInstance) = (null, null);
    }

    protected abstract TInstance? Find(TAsset value);

    protected abstract TAsset AssetOf(TInstance value);

    protected abstract TContext ContextOf(TInstance value);

    protected override void OnCreate() => SetContext();

    protected override void OnDestroy() => RemoveContext();
}

/// <summary>Shows a product to everything below it.</summary>
public sealed class ProductContextHolder : AssetInstanceContextHolder<ProductAssetInstanceContext, ProductAsset, ProductAssetInstance>
{
    protected override ProductAssetInstance? Find(ProductAsset value) => DataHub.Products[value];

    protected override ProductAsset AssetOf(ProductAssetInstance value) => value.Asset;

    protected override ProductAssetInstanceContext ContextOf(ProductAssetInstance value) => value.Context;
}

/// <summary>Shows an offer to everything below it.</summary>
public sealed class PopupContextHolder : AssetInstanceContextHolder<PopupAssetInstanceContext, PopupAsset, PopupAssetInstance>
{
    protected override PopupAssetInstance? Find(PopupAsset value) => DataHub.Popups[value];

    protected override PopupAsset AssetOf(PopupAssetInstance value) => value.Asset;

    protected override PopupAssetInstanceContext ContextOf(PopupAssetInstance value) => value.Context;
}

/// <summary>Shows a pass to everything below it.</summary>
public sealed class MembershipAssetInstanceContextHolder : AssetInstanceContextHolder<MembershipAssetInstanceContext, MembershipAsset, MembershipAssetInstance>
{
    protected override MembershipAssetInstance? Find(MembershipAsset value) => DataHub.Memberships[value];

    protected override MembershipAsset AssetOf(MembershipAssetInstance value) => value.Asset;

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
    /// <summary>Whose shelf.</summary>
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
