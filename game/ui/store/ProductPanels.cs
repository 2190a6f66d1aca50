namespace Stellan.Beta;

/// <summary>Looks after panels of products: each purchase of one of them is followed by a look at all, in the next frame.</summary>
public abstract class AbstractProductPanels : Component, IPingReceiver
{
    /// <summary>The products that are drawn anew after each purchase.</summary>
    [Authored] public ProductContextHolder[] productContextHolders = [];

    private bool isDirty;

    public void Refresh()
    {
        if (!isDirty) return;
        isDirty = false;
        foreach (var holder in productContextHolders)
            if (holder.AssetInstance == null) holder.SetContext();
        Show();
    }

    protected sealed override void OnEnable()
    {
        this.Listen<ProductFlushComplete>(OnProductFlushed);
        // A new day brings some back, and others wait for a quest.
        this.Listen<TimerRefreshEvent>(_ => isDirty = true);
        this.Listen<QuestComplete>(_ => isDirty = true);
        isDirty = true;
        Refresh();
    }

    protected sealed override void OnFrame() => Refresh();

    protected abstract void Show();

    protected static bool IsOffered(ProductContextHolder holder) => holder.AssetInstance is { IsOffered: true };

    private bool OnProductFlushed(ProductFlushComplete message) => Array.Exists(productContextHolders, h => h.AssetInstance?.ID == message.assetInstanceID) && (isDirty = true);
}

/// <summary>Shows the products that can still be bought, or says that there are none.</summary>
public sealed class UIStoreWindowCurrencyManager : AbstractProductPanels
{
    /// <summary>The block of panels, and what stands there without any.</summary>
    [Authored(Required = true)] public SceneObject container, empty;

    /// <summary>Without any it gets the one that comes back first.</summary>
    [Authored] public ProductContextHolder? next;

    protected override void Show()
    {
        bool isAny = false;
        foreach (var holder in productContextHolders) isAny |= holder.Owner.ActiveSelf = IsOffered(holder);
        (container.ActiveSelf, empty.ActiveSelf) = (isAny, !isAny);
        if (!isAny) next?.SetContext(productContextHolders.MinBy(static h => h.AssetInstance!.DaysToReset)!.AssetInstance);
    }
}

/// <summary>Shows the products that can still be bought.</summary>
public sealed class UIStoreWindowSpecialManager : AbstractProductPanels
{
    protected override void Show()
    {
        foreach (var holder in productContextHolders) holder.Owner.ActiveSelf = IsOffered(holder);
    }
}

/// <summary>Shows the first of a chain of products that can still be bought; hides when there is none.</summary>
public sealed class UIProductSequenceManager : AbstractProductPanels
{
    // It hears of the same while it is hidden.
    protected override void OnCreate()
    {
        this.Listen<TimerRefreshEvent>(_ => Look());
        this.Listen<QuestComplete>(_ => Look());
    }

    protected override void Show()
    {
        var first = Array.Find(productContextHolders, IsOffered);
        foreach (var holder in productContextHolders) holder.Owner.ActiveSelf = holder == first;
        if (first == null) Owner.ActiveSelf = false;
    }

    // With nothing to sell it would join and leave the receivers of this very message, and take it again each time.
    private bool Look() => Array.Exists(productContextHolders, IsOffered) && (Owner.ActiveSelf = true);
}

/// <summary>Shows an object for each product that can still be bought.</summary>
public sealed class UIProductManager : Component, IPingReceiver
{
    /// <summary>The products and what presents them.</summary>
    [Authored] public Dictionary<ProductAsset, SceneObject> pairs = [];

    protected override void OnEnable()
    {
        Show();
        this.Listen<ProductFlushComplete>(_ => Show());
        this.Listen<QuestComplete>(_ => Show());
    }

    private bool Show()
    {
        foreach (var (asset, target) in pairs) target.ActiveSelf = DataHub.Products[asset] is { IsOffered: true };
        return true;
    }
}
