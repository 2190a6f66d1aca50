namespace Stellan.Beta;

/// <summary>Finds artifacts by chance, for maps; gems stand in for those that are missing.</summary>
public sealed class UIArtifactPopupCollect : Component, IPingReceiver
{
    /// <summary>Shows the main price to everything below it.</summary>
    [Authored(Required = true)] public CurrencyContextHolder mainContextHolder;

    /// <summary>Shows the gems that stand in for missing maps to everything below it.</summary>
    [Authored(Required = true)] public CurrencyContextHolder gemContextHolder;

    /// <summary>The button, when it can be paid.</summary>
    [Authored(Required = true)] public SceneObject buttonEnabled;

    /// <summary>The two prices.</summary>
    [Authored(Required = true)] public Label enabledMainValueText, enabledGemValueText;

    /// <summary>The button, when it can't be paid.</summary>
    [Authored(Required = true)] public SceneObject buttonDisabled;

    /// <summary>The price that is missing.</summary>
    [Authored(Required = true)] public Label disabledMainValueText;

    /// <summary>How many artifacts one press looks for.</summary>
    [Authored(Min = 0)] public int amount;

    /// <summary>The maps that pay for it.</summary>
    [Authored(Required = true)] public CurrencyDefinition mainDefinition;

    /// <summary>How much of it one takes.</summary>
    [Authored(Min = 1)] public int mainCost = 1;

    /// <summary>What stands in for missing maps.</summary>
    [Authored(Required = true)] public CurrencyDefinition gemDefinition;

    /// <summary>How much of it one takes.</summary>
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
        if (amount <= 0 || _parent.IsCollecting) return;
        if (Price.CanPay) GemQuestion.Ask(Price, () => Collect(amount));
        else ShrineSummon.Refuse(mainDefinition);
    }

    /// <summary>Pays, and gives that many artifacts, each of them any.</summary>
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

    /// <summary>Nobody pays gems for the dust of artifacts that he has.</summary>
    private TicketPrice PriceOf(int count) => TicketPrice.Of(count, mainDefinition, mainCost, ProjectManager.I.Artifact.HasAll ? null : gemDefinition, gemCost);

    private bool OnCurrencyAmountChanged(CurrencyAmountChangedEvent message) =>
        (message.CurrencyId == mainDefinition.Id || message.CurrencyId == gemDefinition.Id) && (_isDirty = true);
}
