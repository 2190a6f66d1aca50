namespace Stellan.Beta;

/// <summary>
/// Base of groups of panels with products. When one of the products has been bought, all of them are updated in the next frame.
/// </summary>
public abstract class AbstractProductPanels : Component, IPingReceiver
{
    /// <summary>The products of the group.</summary>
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
        // Some products come back on a new day, and others are available only after a quest.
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
    /// <summary>Contain the panels, and what is shown if there are none.</summary>
    [Authored(Required = true)] public SceneObject container, empty;

    /// <summary>If nothing can be bought, shows the product that comes back first.</summary>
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

/// <summary>Shows the first product of a chain that can still be bought. Hidden if there is none.</summary>
public sealed class UIProductSequenceManager : AbstractProductPanels
{
    // The object also has to receive these messages while it is hidden.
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

    // Shows the object if there is something to sell. Otherwise, it would appear and hide again at once, and would receive the current
    // message again each time.
    private bool Look() => Array.Exists(productContextHolders, IsOffered) && (Owner.ActiveSelf = true);
}

/// <summary>Shows an object for each product that can still be bought.</summary>
public sealed class UIProductManager : Component, IPingReceiver
{
    /// <summary>The products, and the objects that present them.</summary>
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
