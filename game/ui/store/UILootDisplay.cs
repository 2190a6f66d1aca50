using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

public readonly record struct UILootRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The loot box, with one or many finds at a time.</summary>
public sealed class UILootDisplay : AbstractUIDisplayCanvas<UILootDisplay, UILootRegistry>
{
    protected override void ConstructDisplay() { }
}

/// <summary>A way to open the loot box.</summary>
public sealed class UILootPopupItem : Component, IPingReceiver
{
    /// <summary>How it looks when it can be paid, and when not.</summary>
    [Authored(Required = true)] public SceneObject? enabledWrap, disabledWrap;

    /// <summary>What is paid with.</summary>
    [Authored] public Image? enabledPaymentIcon, disabledPaymentIcon;

    /// <summary>How much.</summary>
    [Authored] public Label? enabledPaymentAmount, disabledPaymentAmount;

    /// <summary>How much less a find costs this way than the first one; its object hides when it is as dear.</summary>
    [Authored] public Label? saving;

    /// <summary>Which of the box's ways.</summary>
    [Authored] public int index;

    /// <summary>The box.</summary>
    [Authored(Required = true)] public MarketLootCollectionAsset? collection;

    private bool isDirty, _isOpening;

    private CurrencyDefinition Currency => collection!.currencyDefinition!;

    private int Price => collection!.GetPrice(index);

    public void Invoke()
    {
        if (_isOpening) return;
        int count = collection!.GetCount(index);
        var rewards = new List<AbstractWrapper?>();
        foreach (var loot in collection.GetRandomLoots(count)) rewards.Merge(loot.GetScript().Good.Invoke());
        bool isBought = new Bargain
        {
            Price = [new CurrencyExpression(Currency, Price)],
            Goods = rewards,
        }.Begin();
        if (!isBought) return;
        PingSystem.Ping(null, new MarketPaymentComplete(collection.type, Currency.Id, Price));
        PingSystem.Ping(null, new MarketPurchaseComplete(collection.type, $"Loot.{count:00}", count));
        _isOpening = true;
        BackEndTransactionManager.Instance.FlushAll(_ => _isOpening = false);
    }

    public void Refresh()
    {
        if (!isDirty) return;
        isDirty = false;
        bool canPay = CurrencyTools.IsConsumable(Currency, Price);
        (enabledWrap!.ActiveSelf, disabledWrap!.ActiveSelf) = (canPay, !canPay);
    }

    protected override void OnCreate()
    {
        foreach (var icon in new[] { enabledPaymentIcon, disabledPaymentIcon })
            if (icon != null) icon.Sprite = Currency.icon;
        foreach (var amount in new[] { enabledPaymentAmount, disabledPaymentAmount })
            if (amount != null) amount.Text = Price.ToString("N0", CultureInfo.InvariantCulture);
        if (saving == null) return;
        double saved = 1 - Price * collection!.GetCount(0) / ((double)collection.GetPrice(0) * collection.GetCount(index));
        saving.Text = saved.ToString("-0%", CultureInfo.InvariantCulture);
        saving.Owner.Parent!.ActiveSelf = saved >= 0.01;
    }

    protected override void OnEnable()
    {
        isDirty = true;
        Refresh();
        PingSystem.Listen<CurrencyAmountChangedEvent>(this, OnAmountChanged);
    }

    protected override void OnFrame() => Refresh();

    protected override void OnDisable() => PingSystem.Unlisten<CurrencyAmountChangedEvent>(this, OnAmountChanged);

    private bool OnAmountChanged(CurrencyAmountChangedEvent message) => message.CurrencyId == Currency.Id && (isDirty = true);
}
