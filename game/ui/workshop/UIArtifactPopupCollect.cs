namespace Stellan.Beta;

/// <summary>Finds artifacts by chance, for maps; gems stand in for those that are missing.</summary>
public sealed class UIArtifactPopupCollect : Component, IPingReceiver
{
    private const float OverlayDelay = 0.5f;

    /// <summary>Shows the main price to everything below it.</summary>
    [Authored(Required = true)] public CurrencyContextHolder? mainContextHolder;

    /// <summary>Shows what gems add.</summary>
    [Authored(Required = true)] public CurrencyContextHolder? gemContextHolder;

    /// <summary>The button, when it can be paid.</summary>
    [Authored(Required = true)] public SceneObject? buttonEnabled;

    /// <summary>The two prices.</summary>
    [Authored(Required = true)] public Label? enabledMainValueText, enabledGemValueText;

    /// <summary>The button, when it can't be paid.</summary>
    [Authored(Required = true)] public SceneObject? buttonDisabled;

    /// <summary>The price that is missing.</summary>
    [Authored(Required = true)] public Label? disabledMainValueText;

    /// <summary>Artifacts a press.</summary>
    [Authored(Min = 0)] public int amount;

    /// <summary>Pays for artifacts.</summary>
    [Authored(Required = true)] public CurrencyDefinition? mainDefinition;

    /// <summary>How much of it one takes. A price in both currencies only adds up with 1.</summary>
    [Authored(Min = 1)] public int mainCost = 1;

    /// <summary>Stands in for it.</summary>
    [Authored(Required = true)] public CurrencyDefinition? gemDefinition;

    /// <summary>How much of it one takes.</summary>
    [Authored(Min = 1)] public int gemCost = 300;

    private UIArtifactPopup? _parent;
    private bool _isDirty;

    private int Held => CurrencyTools.GetAmount(mainDefinition!);

    private bool IsMainEnough => Held >= mainCost * amount;

    /// <summary>What the missing ones cost in gems.</summary>
    private int GemCost => gemCost * (amount - Held);

    public void Refresh()
    {
        if (!_isDirty) return;
        _isDirty = false;
        int held = Held;
        bool isMixed = !IsMainEnough && CurrencyTools.IsConsumable(gemDefinition!, GemCost), isGemOnly = isMixed && held == 0;
        buttonEnabled!.ActiveSelf = IsMainEnough || isMixed;
        buttonDisabled!.ActiveSelf = !buttonEnabled.ActiveSelf;
        mainContextHolder!.SetContext(isGemOnly ? gemDefinition : mainDefinition);
        if (buttonDisabled.ActiveSelf)
        {
            disabledMainValueText!.Text = $"{mainCost * amount}";
            return;
        }
        enabledMainValueText!.Text = $"{(IsMainEnough ? mainCost * amount : isGemOnly ? GemCost : held)}";
        gemContextHolder!.Owner.ActiveSelf = isMixed && !isGemOnly;
        if (!gemContextHolder.Owner.ActiveSelf) return;
        gemContextHolder.SetContext(gemDefinition);
        enabledGemValueText!.Text = $"{GemCost}";
    }

    public void OnCollectClick()
    {
        if (amount <= 0 || _parent!.IsCollecting) return;
        if (IsMainEnough || CurrencyTools.IsConsumable(gemDefinition!, GemCost)) Collect(amount);
        else ShrineSummon.Refuse(mainDefinition!);
    }

    /// <summary>Pays, and gives that many artifacts, each of them any.</summary>
    public void Collect(int count)
    {
        _parent!.IsCollecting = true;
        PingSystem.Ping(null, new UILoadActivateRequest("", OverlayDelay));
        int held = Held;
        if (held >= mainCost * count) CurrencyTools.Consume(mainDefinition!, mainCost * count);
        else
        {
            CurrencyTools.Consume(mainDefinition!, mainCost * held);
            CurrencyTools.Consume(gemDefinition!, gemCost * (count - held));
        }
        var all = ProjectManager.I.Artifact.Definitions;
        var found = new List<AbstractWrapper?>(count);
        for (int i = 0; i < count; i++) found.Add(new ArtifactCollectWrapper(all[Chance.Int(0, all.Length)]));
        WrapperExtensions.Grant(found, () => PingSystem.Ping(null, new ArtifactSummonComplete("collect", "normal", count)), () =>
        {
            if (!_parent.Exists) return;
            _parent.IsCollecting = false;
            _parent.Refresh();
        });
    }

    protected override void OnCreate() => _parent = Owner.GetAbove<UIArtifactPopup>();

    protected override void OnEnable()
    {
        PingSystem.Listen<CurrencyAmountChangedEvent>(this, OnCurrencyAmountChanged);
        _isDirty = true;
        Refresh();
    }

    protected override void OnFrame() => Refresh();

    protected override void OnDisable() => PingSystem.Unlisten<CurrencyAmountChangedEvent>(this, OnCurrencyAmountChanged);

    private bool OnCurrencyAmountChanged(CurrencyAmountChangedEvent message) =>
        (message.CurrencyId == mainDefinition!.Id || message.CurrencyId == gemDefinition!.Id) && (_isDirty = true);
}
