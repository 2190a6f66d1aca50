namespace Stellan.Beta;

public readonly record struct UIPopupListRegistry(SceneObject Prefab, UIPopupListDisplay.Category category) : IUICanvasRegistry;

/// <summary>Lists all running offers of one kind.</summary>
public sealed class UIPopupListDisplay : AbstractUIDisplayCanvas<UIPopupListDisplay, UIPopupListRegistry>
{
    /// <summary>
    /// The kinds of offers: those that depend on what the player has done, those that are shown for the first time, and those that are
    /// shown again.
    /// </summary>
    public enum Category
    {
        Dynamic = 0,
        GenericStart = 1,
        GenericReturn = 2,
    }

    /// <summary>The lists, one for each kind.</summary>
    [Authored] public List<UIPopupListDisplayGroup> groups = [];

    static UIPopupListDisplay() => World.Resetting += static () => IsValid = false;

    /// <summary>Whether a list of offers is open.</summary>
    public static bool IsValid { get; private set; }

    public Category CurrentCategory => Registry.category;

    public static bool IsIn(Category category, PopupAssetInstance offer) => offer.PopupType == PopupAsset.PopupType.Dynamic
        ? category == Category.Dynamic : category == (offer.IsStart ? Category.GenericStart : Category.GenericReturn);

    protected override void ConstructDisplay()
    {
        activateAction += static () => IsValid = true;
        deactivateAction += static () => IsValid = false;
        launchAction += () =>
        {
            foreach (var group in groups) group.Owner.ActiveSelf = group.category == CurrentCategory;
            ProjectManager.I.Popup.ToggleAlert(CurrentCategory, false);
        };
    }
}

/// <summary>A list of offers. The one that ends first is at the top.</summary>
public sealed class UIPopupListDisplayGroup : Component, IPingReceiver
{
    /// <summary>Scrolls the cards.</summary>
    [Authored(Required = true)] public ScrollView scrollRect;

    /// <summary>Contains a card for each offer.</summary>
    [Authored(Required = true)] public RectShape cards;

    /// <summary>Says that there are no further offers. Hidden if there are at least two, because they fill the page.</summary>
    [Authored(Required = true)] public SceneObject end;

    /// <summary>Only offers of this kind are listed.</summary>
    [Authored] public UIPopupListDisplay.Category category;

    private readonly List<UIPopupListDisplayGroupItem> items = [];

    public bool IsValid(PopupAssetInstance popup) => UIPopupListDisplay.IsIn(category, popup);

    public void AddItem(string assetInstanceID)
    {
        if (DataHub.Popups[assetInstanceID] is not { } popup || !IsValid(popup) || items.Exists(i => i.Offer == popup)) return;
        Take(popup);
        Sort();
    }

    /// <summary>Removes an offer. If it was the last one, the screen closes.</summary>
    public void RemoveItem(string assetInstanceID)
    {
        if (items.Find(i => i.Offer?.ID == assetInstanceID) is not { } item) return;
        item.Clear();
        if (items.Exists(static i => i.IsActive)) Sort();
        else Owner.GetAbove<UIPopupListDisplay>()!.OnExitClick();
    }

    protected override void OnEnable()
    {
        foreach (var popup in DataHub.Popups.Reverse())
            if (popup.IsActive && IsValid(popup)) Take(popup);
        Sort();
        this.Listen<PopupValidated>(OnValidated);
        this.Listen<PopupInvalidated>(OnInvalidated);
    }

    protected override void OnDisable()
    {
        foreach (var item in items) item.Clear();
    }

    /// <summary>Shows an offer on a free card of its kind, or on a new one.</summary>
    private void Take(PopupAssetInstance popup)
    {
        var template = popup.Asset.cardTemplate.Value!;
        var item = items.Find(i => !i.IsActive && i.Name == template.Name);
        if (item == null) items.Add(item = template.Copy(cards.Owner));
        item.Set(popup);
    }

    private void Sort()
    {
        items.Sort(static (a, b) => a.IsActive && b.IsActive ? a.Offer!.TimeLeft.CompareTo(b.Offer!.TimeLeft) : b.IsActive.CompareTo(a.IsActive));
        for (int i = 0; i < items.Count; i++) items[i].Owner.SiblingIndex = i;
        end.ActiveSelf = items.Count(static i => i.IsActive) < 2;
        scrollRect.NormalisedPosition = Vector2.One;
    }

    private bool OnValidated(PopupValidated message)
    {
        AddItem(message.assetInstanceID);
        return true;
    }

    private bool OnInvalidated(PopupInvalidated message)
    {
        RemoveItem(message.assetInstanceID);
        return true;
    }
}

/// <summary>The card of an offer in the list.</summary>
public sealed class UIPopupListDisplayGroupItem : Component
{
    /// <summary>Provides the offer, with the time that is left, to everything below it.</summary>
    [Authored(Required = true)] public PopupContextHolder popupContextHolder;

    /// <summary>Provides the product to everything below it.</summary>
    [Authored(Required = true)] public ProductContextHolder productContextHolder;

    public PopupAssetInstance? Offer => popupContextHolder.AssetInstance;

    /// <summary>Whether the card shows an offer.</summary>
    public bool IsActive => Offer != null;

    public void Set(PopupAssetInstance offer)
    {
        popupContextHolder.SetContext(offer);
        productContextHolder.SetContext(offer.Product);
        Owner.ActiveSelf = true;
    }

    public void Clear()
    {
        popupContextHolder.RemoveContext();
        productContextHolder.RemoveContext();
        Owner.ActiveSelf = false;
    }
}
