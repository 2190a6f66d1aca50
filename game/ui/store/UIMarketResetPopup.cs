namespace Stellan.Beta;

public readonly record struct UIMarketResetRegistry(SceneObject Prefab, UIMarketPopupCollectionController CollectionController) : IUICanvasRegistry;

/// <summary>Three ways to new goods: for nothing when they are due, for an advert, for gems. All is saved before it is shown.</summary>
public sealed class UIMarketResetPopup : AbstractUIPopupCanvas<UIMarketResetPopup, UIMarketResetRegistry>
{
    private const float SecondsBetweenLooks = 0.5f;
    private const string HostType = "market_reset";

    /// <summary>The time until new goods come for nothing.</summary>
    [Authored(Required = true)] public Label timerText;

    /// <summary>Stands there until they come.</summary>
    [Authored] public SceneObject? clock;

    /// <summary>For nothing, and for an advert: one of them is shown.</summary>
    [Authored(Required = true)] public SceneObject freeRect, advertisementRect;

    /// <summary>Adverts are left, or none.</summary>
    [Authored(Required = true)] public SceneObject advertisementEnabled, advertisementDisabled;

    /// <summary>How many adverts are left.</summary>
    [Authored] public Label[] advertisementCounters = [];

    /// <summary>It can be paid, or not.</summary>
    [Authored(Required = true)] public SceneObject currencyEnabled, currencyDisabled;

    /// <summary>Each gets the icon of what is paid with.</summary>
    [Authored] public Image[] currencyIcons = [];

    /// <summary>How much.</summary>
    [Authored] public Label[] currencyAmounts = [];

    private float timer;
    private bool _isDone;

    public UIMarketPopupCollectionController CollectionController => Registry.CollectionController;

    private MarketProductCollectionAssetInstance Shelf => CollectionController.collection;

    private Currency Currency => CurrencyFactory.Instance.Instances[Shelf.resetCurrencyId];

    private bool CanReset => Exists && IsActive && !_isDone;

    public void OnFreeReset() => Reset(() => CanReset && Shelf.IsResettable).Begin();

    public void OnCurrencyReset()
    {
        // They may have come for nothing since the price was last looked at.
        if (Shelf.IsResettable) OnFreeReset();
        else Reset(() => CanReset, new CurrencyExpression(Currency, Shelf.resetCost)).Begin();
    }

    public void OnAdvertisementReset() => Reset(() => CanReset && HasAdverts(), usesAdvert: true).BeginAfterAdvert(HostType, Shelf.type.ToString());

    protected override void ConstructPopup() => launchAction += Refresh;

    protected override void OnFrame()
    {
        timer += Clock.Delta;
        if (timer < SecondsBetweenLooks) return;
        timer -= SecondsBetweenLooks;
        // The time may have come meanwhile.
        if (!_isDone) Refresh();
    }

    private void Refresh()
    {
        bool isDue = Shelf.IsResettable;
        freeRect.ActiveSelf = isDue;
        advertisementRect.ActiveSelf = !isDue;
        int count = Shelf.AdvertisementCount;
        advertisementEnabled.ActiveSelf = count > 0;
        advertisementDisabled.ActiveSelf = count < 1;
        foreach (var label in advertisementCounters) label.Text = $"{count} / {Shelf.resetAdvertisementAmount}";
        bool canPay = CurrencyTools.IsConsumable(Currency, Shelf.resetCost);
        // Nobody pays for what costs nothing now.
        currencyEnabled.ActiveSelf = canPay && !isDue;
        currencyDisabled.ActiveSelf = !canPay && !isDue;
        foreach (var icon in currencyIcons) icon.Sprite = Currency.Definition.icon;
        foreach (var label in currencyAmounts) label.Text = Shelf.resetCost.ToString(CultureInfo.InvariantCulture);
        timerText.Text = UIMarketPopupCollectionController.TextOf(Shelf.TimeLeft);
        if (clock != null) clock.ActiveSelf = Shelf.TimeLeft > TimeSpan.Zero;
    }

    private bool HasAdverts()
    {
        if (Shelf.AdvertisementCount > 0) return true;
        UIMessageOverlay.ShowRefusal(SettingHub.I.Market.advertisementDepletedMsgKey);
        return false;
    }

    private Bargain Reset(Func<bool> test, CurrencyExpression? price = null, bool usesAdvert = false)
    {
        var controller = CollectionController;
        return new Bargain
        {
            Test = test,
            Price = price == null ? [] : [price],
            Mark = () =>
            {
                _isDone = true;
                if (usesAdvert) Shelf.AdvertisementCount--;
                controller.ResetProducts();
                // Quests count what is spent at a shelf, whatever for.
                if (price != null) PingSystem.Ping(this, new MarketPaymentComplete(Shelf.type, price.Currency.Id, price.ValueFiltered));
                PingSystem.Ping(this, new UILoadActivateRequest(""));
            },
            OnSeen = () =>
            {
                if (controller.Exists) controller.RefreshProducts();
                PingSystem.Ping(this, new UILoadDeactivateRequest(0));
                if (Exists) Dispose();
            },
        };
    }
}
