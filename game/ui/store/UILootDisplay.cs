namespace Stellan.Beta;

public readonly record struct UILootRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The loot box, with one or many finds at a time.</summary>
public sealed class UILootDisplay : AbstractUIDisplayCanvas<UILootDisplay, UILootRegistry>
{
    protected override void ConstructDisplay() { }
}

/// <summary>The box itself. It opens for what was found, and closes when that was seen.</summary>
public sealed class UILootBox : Component
{
    private Animator _animator = null!;
    private bool _isOpening;

    /// <summary>Something was bought that hasn't been seen yet.</summary>
    public bool IsBusy { get; private set; }

    /// <summary>Nothing moves any more that the finds would cover.</summary>
    public bool IsOpen => !_isOpening || !Exists || !Owner.IsActive;

    public void Open()
    {
        IsBusy = _isOpening = true;
        _animator.SetTrigger("Open Trigger");
    }

    public void Close()
    {
        IsBusy = false;
        if (Exists) _animator.SetTrigger("Close Trigger");
    }

    /// <summary>The lid is up.</summary>
    public void AnimationEvent(string _) => _isOpening = false;

    protected override void OnCreate() => _animator = Get<Animator>()!;
}

/// <summary>A way to open the loot box.</summary>
public sealed class UILootPopupItem : Component, IPingReceiver
{
    /// <summary>How it looks when it can be paid, and when not.</summary>
    [Authored(Required = true)] public SceneObject enabledWrap, disabledWrap;

    /// <summary>Get the icon of what is paid with, for a price that can be paid and one that can't.</summary>
    [Authored] public Image? enabledPaymentIcon, disabledPaymentIcon;

    /// <summary>How much.</summary>
    [Authored] public Label? enabledPaymentAmount, disabledPaymentAmount;

    /// <summary>How much less a find costs this way than the first one; its object hides when it is as dear.</summary>
    [Authored] public Label? saving;

    /// <summary>Which of the box's ways.</summary>
    [Authored] public int index;

    /// <summary>The loot box that it opens.</summary>
    [Authored(Required = true)] public MarketLootCollectionAsset collection;

    private bool isDirty;

    private CurrencyDefinition Currency => collection.currencyDefinition;

    private int Price => collection.GetPrice(index);

    public void Invoke()
    {
        var box = UILootDisplay.I!.Owner.GetBelow<UILootBox>()!;
        int count = collection.GetCount(index);
        if (!box.IsBusy) GemQuestion.Ask($"{Localization.Get("Loot.Title")} ×{count}", Currency, Price, () => Buy(box, count));
    }

    public void Refresh()
    {
        if (!isDirty) return;
        isDirty = false;
        bool canPay = CurrencyTools.IsConsumable(Currency, Price);
        (enabledWrap.ActiveSelf, disabledWrap.ActiveSelf) = (canPay, !canPay);
    }

    protected override void OnCreate()
    {
        foreach (var icon in new[] { enabledPaymentIcon, disabledPaymentIcon })
            if (icon != null) icon.Sprite = Currency.icon;
        foreach (var amount in new[] { enabledPaymentAmount, disabledPaymentAmount })
            if (amount != null) amount.Text = $"{Price:N0}";
        if (saving == null) return;
        double saved = 1 - Price * collection.GetCount(0) / ((double)collection.GetPrice(0) * collection.GetCount(index));
        saving.Text = saved.ToString("-0%", CultureInfo.InvariantCulture);
        saving.Owner.Parent!.ActiveSelf = saved >= 0.01;
    }

    protected override void OnEnable()
    {
        isDirty = true;
        Refresh();
        this.Listen<CurrencyAmountChangedEvent>(OnAmountChanged);
    }

    protected override void OnFrame() => Refresh();

    private void Buy(UILootBox box, int count)
    {
        var rewards = new List<AbstractWrapper?>();
        foreach (var loot in collection.GetRandomLoots(count)) rewards.Merge(loot.GetScript().Good.Invoke());
        bool isBought = new Bargain
        {
            Price = [new CurrencyExpression(Currency, Price)],
            Goods = rewards,
            OnGiven = box.Open,
            MayShow = () => box.IsOpen,
            IsFind = true,
            OnSeen = box.Close,
        }.Begin();
        if (!isBought) return;
        PingSystem.Ping(null, new MarketPaymentComplete(collection.type, Currency.Id, Price));
        PingSystem.Ping(null, new MarketPurchaseComplete(collection.type, $"Loot.{count:00}", count));
    }

    private bool OnAmountChanged(CurrencyAmountChangedEvent message) => message.CurrencyId == Currency.Id && (isDirty = true);
}
