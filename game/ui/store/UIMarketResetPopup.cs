namespace Stellan.Beta;

public readonly record struct UIMarketResetRegistry(SceneObject Prefab, UIMarketPopupCollectionController CollectionController) : IUICanvasRegistry;

/// <summary>
/// Offers three ways to get new goods: for free when they are due, for an advert, or for gems. Everything is saved before it is shown.
/// </summary>
public sealed class UIMarketResetPopup : AbstractUIPopupCanvas<UIMarketResetPopup, UIMarketResetRegistry>
{
    private const float SecondsBetweenLooks = 0.5f;
    private const string HostType = "market_reset";

    /// <summary>Shows the time until new goods come for free.</summary>
    [Authored(Required = true)] public Label timerText;

    /// <summary>Shown until then.</summary>
    [Authored] public SceneObject? clock;

    /// <summary>The buttons for new goods for free and for an advert, of which one is shown.</summary>
    [Authored(Required = true)] public SceneObject freeRect, advertisementRect;

    /// <summary>Shown while there are adverts left, and while there are none.</summary>
    [Authored(Required = true)] public SceneObject advertisementEnabled, advertisementDisabled;

    /// <summary>Show the number of adverts that are left.</summary>
    [Authored] public Label[] advertisementCounters = [];

    /// <summary>Shown while the player can pay the price, and while they can't.</summary>
    [Authored(Required = true)] public SceneObject currencyEnabled, currencyDisabled;

    /// <summary>Show the icon of the price's currency.</summary>
    [Authored] public Image[] currencyIcons = [];

    /// <summary>Show the price.</summary>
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
        // New goods may have become free since the price was last updated.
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
        // New goods may have become free meanwhile.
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
        foreach (var label in advertisementCounters) label.Text = $"{count}/{Shelf.resetAdvertisementAmount}";
        bool canPay = CurrencyTools.IsConsumable(Currency, Shelf.resetCost);
        // While new goods are free, the player can't pay for them.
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
                controller.ResetProducts(usesAdvert || price != null);
                // Quests count everything that the player spends at a shelf, including this price.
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
