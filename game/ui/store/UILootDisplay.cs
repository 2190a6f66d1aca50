namespace Stellan.Beta;

public readonly record struct UILootRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The loot box, which the player can open for one or several finds at a time.</summary>
public sealed class UILootDisplay : AbstractUIDisplayCanvas<UILootDisplay, UILootRegistry>
{
    protected override void ConstructDisplay() { }
}

/// <summary>The box itself. It opens when something has been bought, and closes when the player has seen the finds.</summary>
public sealed class UILootBox : Component
{
    private Animator _animator = null!;
    private bool _isOpening;

    /// <summary>Whether the player hasn't seen the last finds yet.</summary>
    public bool IsBusy { get; private set; }

    /// <summary>Whether the box has finished opening, so that the finds don't cover its movement.</summary>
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

    /// <summary>Called when the lid is open.</summary>
    public void AnimationEvent(string _) => _isOpening = false;

    protected override void OnCreate() => _animator = Get<Animator>()!;
}

/// <summary>A button that opens the loot box.</summary>
public sealed class UILootPopupItem : Component, IPingReceiver
{
    /// <summary>Looks of the button while the player can pay, and while they can't.</summary>
    [Authored(Required = true)] public SceneObject enabledWrap, disabledWrap;

    /// <summary>Show the icon of the price's currency in these two looks.</summary>
    [Authored] public Image? enabledPaymentIcon, disabledPaymentIcon;

    /// <summary>Show the price in these two looks.</summary>
    [Authored] public Label? enabledPaymentAmount, disabledPaymentAmount;

    /// <summary>Shows how much cheaper a find is than with the first button. Its parent is hidden if there is no difference.</summary>
    [Authored] public Label? saving;

    /// <summary>Index of this way to open the box.</summary>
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
