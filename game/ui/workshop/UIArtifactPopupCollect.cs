namespace Stellan.Beta;

/// <summary>Finds random artifacts for maps. Gems replace missing maps.</summary>
public sealed class UIArtifactPopupCollect : Component, IPingReceiver
{
    /// <summary>Provides the main price to everything below it.</summary>
    [Authored(Required = true)] public CurrencyContextHolder mainContextHolder;

    /// <summary>Provides the gems that replace missing maps to everything below it.</summary>
    [Authored(Required = true)] public CurrencyContextHolder gemContextHolder;

    /// <summary>The button while the player can pay.</summary>
    [Authored(Required = true)] public SceneObject buttonEnabled;

    /// <summary>Show the price in maps and the price in gems.</summary>
    [Authored(Required = true)] public Label enabledMainValueText, enabledGemValueText;

    /// <summary>The button while the player can't pay.</summary>
    [Authored(Required = true)] public SceneObject buttonDisabled;

    /// <summary>Shows the price while the player can't pay it.</summary>
    [Authored(Required = true)] public Label disabledMainValueText;

    /// <summary>Number of artifacts that a click finds.</summary>
    [Authored(Min = 0)] public int amount;

    /// <summary>The currency of the maps.</summary>
    [Authored(Required = true)] public CurrencyDefinition mainDefinition;

    /// <summary>Number of maps for one artifact.</summary>
    [Authored(Min = 1)] public int mainCost = 1;

    /// <summary>The currency that replaces missing maps.</summary>
    [Authored(Required = true)] public CurrencyDefinition gemDefinition;

    /// <summary>Amount of this currency for one artifact.</summary>
    [Authored(Min = 1)] public int gemCost = 300;

    private UIArtifactPopup _parent = null!;
    private bool _isDirty;

    private TicketPrice Price => PriceOf(amount);

    public void Refresh()
    {
        if (!_isDirty) return;
        _isDirty = false;
        var price = Price;
        bool canPay = price.CanPay, isGemOnly = canPay && price is { Tickets: 0, Gems: > 0 };
        buttonEnabled.ActiveSelf = canPay;
        buttonDisabled.ActiveSelf = !canPay;
        mainContextHolder.SetContext(isGemOnly ? gemDefinition : mainDefinition);
        if (!canPay)
        {
            Write(disabledMainValueText, mainCost * amount);
            return;
        }
        Write(enabledMainValueText, isGemOnly ? price.Gems : price.Tickets);
        gemContextHolder.Owner.ActiveSelf = price.Gems > 0 && !isGemOnly;
        if (!gemContextHolder.Owner.ActiveSelf) return;
        gemContextHolder.SetContext(gemDefinition);
        Write(enabledGemValueText, price.Gems);
    }

    public void OnCollectClick()
    {
        if (amount <= 0 || !_parent.IsActive || _parent.IsCollecting) return;
        if (Price.CanPay) GemQuestion.Ask(Price, () => Collect(amount));
        else ShrineSummon.Refuse(mainDefinition);
    }

    /// <summary>Pays for a number of random artifacts and gives them to the player.</summary>
    public void Collect(int count)
    {
        var all = ProjectManager.I.Artifact.Definitions;
        _parent.IsCollecting = new Bargain
        {
            Price = PriceOf(count).ToExpressions(),
            Goods = [.. Enumerable.Range(0, count).Select(_ => new ArtifactCollectWrapper(all[Chance.Int(0, all.Length)]))],
            OnGiven = () => PingSystem.Ping(null, new ArtifactSummonComplete("collect", "normal", count)),
            OnSeen = () =>
            {
                if (!_parent.Exists) return;
                _parent.IsCollecting = false;
                _parent.Refresh();
            },
        }.Begin();
    }

    protected override void OnCreate() => _parent = Owner.GetAbove<UIArtifactPopup>()!;

    protected override void OnEnable()
    {
        this.Listen<CurrencyAmountChangedEvent>(OnCurrencyAmountChanged);
        _isDirty = true;
        Refresh();
    }

    protected override void OnFrame() => Refresh();

    private static void Write(Label label, int value) => label.Text = $"{value:N0}";

    /// <summary>Returns the price. A player who has all artifacts can't pay with gems, because further ones only become dust.</summary>
    private TicketPrice PriceOf(int count) => TicketPrice.Of(count, mainDefinition, mainCost, ProjectManager.I.Artifact.HasAll ? null : gemDefinition, gemCost);

    private bool OnCurrencyAmountChanged(CurrencyAmountChangedEvent message) =>
        (message.CurrencyId == mainDefinition.Id || message.CurrencyId == gemDefinition.Id) && (_isDirty = true);
}
