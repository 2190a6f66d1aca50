namespace Stellan.Beta;

/// <summary>
/// Base of the screens that upgrade the player's things, with a panel for each kind of upgrade above the list of things that it is possible
/// for.
/// </summary>
public abstract class AbstractUpgradeDisplay<TDisplay, TRegistry, TThing, TUpgrade> : AbstractUIDisplayCanvas<TDisplay, TRegistry>, IUpgradeDisplay<TThing, TUpgrade>, ICharacterFilterable
    where TDisplay : AbstractUpgradeDisplay<TDisplay, TRegistry, TThing, TUpgrade>
    where TRegistry : struct, IUICanvasRegistry
    where TThing : class
    where TUpgrade : struct, Enum
{
    private const float TabHeight = 40;

    /// <summary>Contains the panels, and makes room for the tabs.</summary>
    [Authored(Required = true)] public RectShape panel;

    /// <summary>Names the order of the list.</summary>
    [Authored(Required = true)] public Label sortLabel;

    /// <summary>Filters the list.</summary>
    [Authored(Required = true)] public UICharacterFilterPanel filterPanel;

    /// <summary>The button that upgrades everything, shown while it would have an effect.</summary>
    [Authored(Required = true)] public SceneObject invokeAllEnabledRect;

    /// <summary>The disabled form of the same button.</summary>
    [Authored(Required = true)] public SceneObject invokeAllDisabledRect;

    /// <summary>Whether panels are chosen by tabs. Otherwise, the caller that opens the screen chooses one.</summary>
    [Authored] public bool useTab;

    /// <summary>A tab for each panel, in the order of the upgrades.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    /// <summary>The panels for the kinds of upgrades, in their order.</summary>
    [Authored] public AbstractUpgradePanel<TThing, TUpgrade>[] panels = [];

    /// <summary>Contains a row for every four things.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    /// <summary>The currency for grades. If its amount changes, other things can be upgraded.</summary>
    [Authored] public CurrencyDefinition? upgradeContextualCurrency;

    /// <summary>Text key of the message that there is nothing to upgrade.</summary>
    [Authored] public string invokeAllDisabledMessageKey = "";

    /// <summary>Text key of the question's title.</summary>
    [Authored] public string invokeAllTitleKey = "";

    /// <summary>Text key of the question.</summary>
    [Authored] public string invokeAllMessageKey = "";

    private readonly Dictionary<TUpgrade, CharacterFilterControl> _filters = [];
    private bool _isListDirty;
    private bool _isOrderOld;
    private bool _isInvokeAllOld;
    private bool _isAlertDirty;
    private bool _hasMadeRoom;
    private bool _isLedOn;

    public TUpgrade UpgradeType => Panel!.UpgradeType;

    public TThing? Chosen { get; private set; }

    public AbstractUpgradePanel<TThing, TUpgrade>? Panel { get; private set; }

    public int Count => Things.Count;

    public CharacterFilterControl Filter => _filters[UpgradeType];

    /// <summary>The things that are listed now.</summary>
    protected List<TThing> Things { get; private set; } = [];

    /// <summary>What the screen was asked to show first.</summary>
    protected abstract (TUpgrade Upgrade, TThing? Thing) Request { get; }

    public void InitializeFilter()
    {
        filterPanel.Initialize(this);
        foreach (var type in Enum.GetValues<TUpgrade>())
        {
            _filters[type] = new CharacterFilterControl();
            _filters[type].Initialize(filterPanel);
        }
    }

    public void ApplyFilter() => _isListDirty = true;

    public void OnPanelSelect(AbstractUpgradePanel<TThing, TUpgrade> value)
    {
        Panel?.Show(null);
        Panel = value;
        value.Show(Chosen);
        if (_isLedOn) _isOrderOld = true;
        else
        {
            SortByUpgrade();
            _isListDirty = true;
        }
        UpdateList();
        _isAlertDirty = true;
        if (IsActive) PingSystem.Ping(this, new UIUpgradePanelSelect(this));
    }

    /// <summary>
    /// Opens another panel with the chosen thing. The list keeps its order and its scroll position, so that the player can continue where
    /// the pointer is.
    /// </summary>
    public void LeadTo(TUpgrade upgrade)
    {
        _isLedOn = true;
        tabGroup.OnTabSelected(tabGroup.Buttons[Convert.ToInt32(upgrade)]);
        _isLedOn = false;
    }

    public void OnSortClick()
    {
        if (!IsActive) return;
        SortByNext();
        _isListDirty = true;
    }

    public void OnInvokeAllClick()
    {
        if (!IsActive) return;
        if (!Panel!.IsInvokeAllPossible(Things)) UIMessageOverlay.ShowRefusal(invokeAllDisabledMessageKey);
        else SettingHub.I.UI.OpenRaiseQuestion(invokeAllTitleKey, Panel.InvokeAllMessageKey != "" ? Panel.InvokeAllMessageKey : invokeAllMessageKey,
            Panel.GainsKey, Panel.Reckon(Things), Panel.InvokeAll);
    }

    /// <summary>Chooses a thing. Returns false if the screen is closed or closing.</summary>
    protected bool Choose(TThing? thing)
    {
        if (!IsActive) return false;
        Chosen = thing;
        Panel?.Show(thing);
        return true;
    }

    /// <summary>Returns everything that the open panel can be used for, sorted.</summary>
    protected abstract List<TThing> List();

    /// <summary>Sorts the list so that things that can be upgraded now come first.</summary>
    protected abstract void SortByUpgrade();

    protected abstract void SortByNext();

    /// <summary>Removes the mark, because the player has seen what can be upgraded.</summary>
    protected abstract void ToggleAlert();

    protected override void ConstructDisplay()
    {
        initializeAction += () =>
        {
            tabGroup.Owner.ActiveSelf = useTab;
            InitializeFilter();
        };
        activateAction += () =>
        {
            if (useTab) tabGroup.OnTabSelected(null);
            else ShowPanel(null);
        };
        launchAction += Launch;
        deactivateAction += () =>
        {
            Things = [];
            filterPanel.Close();
        };
    }

    protected override void OnFrame()
    {
        UpdateList();
        if (_isInvokeAllOld) RefreshInvokeAll();
        if (!_isAlertDirty) return;
        _isAlertDirty = false;
        ToggleAlert();
    }

    /// <summary>
    /// Called after the amount of a currency has changed, which decides what can be upgraded. The currency for grades can also change the
    /// order of the list.
    /// </summary>
    protected bool OnUpgradeCurrency(string currencyId)
    {
        // Grades are the first kind of upgrade for all things.
        if (!OnUpgraded() || !Panel!.UpgradeType.Equals(default(TUpgrade)) || currencyId != upgradeContextualCurrency?.Id) return false;
        _isOrderOld = true;
        return true;
    }

    /// <summary>Called after the player has got or lost a thing for the list.</summary>
    protected bool OnOwned() => _isOrderOld = true;

    /// <summary>
    /// Called after an upgrade. The list keeps its order and its scroll position, so that the player can continue where the finger is.
    /// </summary>
    protected bool OnUpgraded() => _isInvokeAllOld = IsActive && Panel != null;

    protected virtual void RefreshInvokeAll()
    {
        _isInvokeAllOld = false;
        bool canInvokeAll = Panel!.IsInvokeAllPossible(Things);
        invokeAllEnabledRect.ActiveSelf = canInvokeAll;
        invokeAllDisabledRect.ActiveSelf = !canInvokeAll;
    }

    private void Launch()
    {
        // Things can only be chosen on an active screen.
        IsActive = true;
        var (upgrade, thing) = Request;
        if (useTab)
        {
            if (!_hasMadeRoom)
            {
                _hasMadeRoom = true;
                panel.Offset += new System.Numerics.Vector2(0, TabHeight);
            }
            int tab = Convert.ToInt32(upgrade);
            if (tab >= 0 && tab < tabGroup.Buttons.Count) tabGroup.OnTabSelected(tabGroup.Buttons[tab]);
        }
        else ShowPanel(upgrade);
        Select(thing);
    }

    /// <summary>Chooses the thing, and informs the list.</summary>
    protected abstract void Select(TThing? thing);

    private void ShowPanel(TUpgrade? type)
    {
        foreach (var one in panels) one.Owner.ActiveSelf = type is { } shown && one.UpgradeType.Equals(shown);
    }

    private void UpdateList()
    {
        if (!(_isListDirty || _isOrderOld) || Panel == null) return;
        Things = List();
        int rows = CharacterRows.CountFor(Things.Count);
        if (_isListDirty) scrollView.Length = rows;
        else scrollView.Refill(rows);
        _isListDirty = _isOrderOld = false;
        filterPanel.OnListed(Count);
        RefreshInvokeAll();
    }
}
