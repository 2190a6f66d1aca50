namespace Stellan.Beta;

/// <summary>A button that summons a fixed number of times. Gems can replace missing tickets.</summary>
public sealed class UIShrineWindowPanelBasicItem : Component, IPingReceiver
{
    /// <summary>The shrine from which it draws.</summary>
    [Authored] public ShrineType shrineType;

    /// <summary>Grade of everything that is drawn.</summary>
    [Authored(Min = 0)] public int grade;

    /// <summary>Shows the currency of the price.</summary>
    [Authored(Required = true)] public CurrencyContextHolder mainContextHolder;

    /// <summary>The button while the player can pay, and while they can't.</summary>
    [Authored(Required = true)] public SceneObject buttonEnabled, buttonDisabled;

    /// <summary>Show the price on these two buttons.</summary>
    [Authored(Required = true)] public Label enabledMainValueText, disabledMainValueText;

    /// <summary>Shows the gems if they pay only a part of the price.</summary>
    [Authored] public CurrencyContextHolder? gemContextHolder;

    /// <summary>Shows the number of gems.</summary>
    [Authored(Required = true)] public Label enabledGemValueText;

    /// <summary>Text key that says what a click does.</summary>
    [Authored, TextKey] public string titleKey = "";

    /// <summary>Number of draws for a click.</summary>
    [Authored(Min = 0)] public int amount;

    /// <summary>The tickets that pay for the draws.</summary>
    [Authored(Required = true)] public CurrencyDefinition mainDefinition;

    /// <summary>Number of tickets for a draw.</summary>
    [Authored(Min = 1)] public int cost = 1;

    /// <summary>Whether gems pay for draws that the tickets don't cover. They never do for featured characters.</summary>
    [Authored] public bool useGem;

    /// <summary>The currency that replaces missing tickets.</summary>
    [Authored(Required = true)] public CurrencyDefinition gemDefinition;

    /// <summary>Number of gems for a draw without tickets.</summary>
    [Authored(Min = 0)] public int gemCostPerScroll = 300;

    /// <summary>The mileage, which rises by one with every draw.</summary>
    [Authored(Required = true)] public CurrencyDefinition mileageDefinition;

    private bool isDirty, isGift;

    public bool UseGem => useGem && shrineType is not (ShrineType.NormalPickUp or ShrineType.SpecialPickUp);

    /// <summary>Whether the player can pay, with tickets or with what replaces them.</summary>
    public bool CanPay => Price.CanPay;

    private TicketPrice Price => TicketPrice.Of(amount, mainDefinition, cost, UseGem ? gemDefinition : null, gemCostPerScroll);

    public void SetShrine(ShrineType type, CurrencyDefinition mileage)
    {
        (shrineType, mileageDefinition) = (type, mileage);
        Redraw();
    }

    public void OnSummonClick()
    {
        if (amount <= 0 || Pointer.IsSecondClick()) return;
        if (isGift && GuidePointer.Answer()) return;
        if (!Price.CanPay) ShrineSummon.Refuse(mainDefinition);
        else if (!ShrineTypes.CanSummon(shrineType)) return;
        else if (UseGem) GemQuestion.Ask(Price, Summon);
        else GemQuestion.Ask(Localization.Get(titleKey), mainDefinition, Price.Tickets, Summon);
    }

    protected override void OnEnable()
    {
        Redraw();
        this.Listen<CurrencyAmountChangedEvent>(OnAmountChanged);
    }

    protected override void OnFrame()
    {
        // While a lesson's hand points at the button, the player needs no gems in addition to the tickets.
        bool isPointedAt = GuidePointer.Target is { } target && Get<UIGuideOverlayTracker>()?.type == target;
        isDirty |= isPointedAt != isGift;
        isGift = isPointedAt;
        Refresh();
    }

    private bool OnAmountChanged(CurrencyAmountChangedEvent message)
    {
        if (message.CurrencyId != mainDefinition.Id && !(UseGem && message.CurrencyId == gemDefinition.Id)) return false;
        return isDirty = true;
    }

    private void Summon() => new ShrineSummon
    {
        TableId = ShrineTypes.FindTable(shrineType, isReward: false),
        Count = amount,
        Grade = grade,
        Caller = "UIShrineWindowPanelBasicItem.Summon",
        Type = "shrine",
        Id = shrineType.ToString(),
        Price = () => Price.ToExpressions(),
        OnPaid = () => CurrencyTools.AddAmount(mileageDefinition, amount),
    }.Begin();

    private void Redraw()
    {
        isDirty = true;
        Refresh();
    }

    private void Refresh()
    {
        if (!isDirty) return;
        isDirty = false;
        var price = isGift ? Price with { Gems = 0 } : Price;
        bool canPay = price.CanPay, isGemOnly = canPay && price is { Tickets: 0, Gems: > 0 };
        buttonEnabled.ActiveSelf = canPay;
        buttonDisabled.ActiveSelf = !canPay;
        mainContextHolder.SetContext(isGemOnly ? gemDefinition : mainDefinition);
        Write(canPay ? enabledMainValueText : disabledMainValueText, !canPay ? amount * cost : isGemOnly ? price.Gems : price.Tickets);
        if (gemContextHolder == null) return;
        bool hasBoth = canPay && !isGemOnly && price.Gems > 0;
        gemContextHolder.Owner.ActiveSelf = hasBoth;
        if (!hasBoth) return;
        gemContextHolder.SetContext(gemDefinition);
        Write(enabledGemValueText, price.Gems);
    }

    private static void Write(Label label, int value) => label.Text = $"{value:N0}";
}
