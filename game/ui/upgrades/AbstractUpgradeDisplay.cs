namespace Stellan.Beta;

/// <summary>Upgrades the player's things: one panel for each way, over the list of all that it can be done to.</summary>
public abstract class AbstractUpgradeDisplay<TDisplay, TRegistry, TThing, TUpgrade> : AbstractUIDisplayCanvas<TDisplay, TRegistry>, IUpgradeDisplay<TThing, TUpgrade>, ICharacterFilterable
    where TDisplay : AbstractUpgradeDisplay<TDisplay, TRegistry, TThing, TUpgrade>
    where TRegistry : struct, IUICanvasRegistry
    where TThing : class
    where TUpgrade : struct, Enum
{
    private const float TabHeight = 40;

    /// <summary>Holds the panels; makes room for the tabs.</summary>
    [Authored(Required = true)] public RectShape panel;

    /// <summary>Names the order.</summary>
    [Authored(Required = true)] public Label sortLabel;

    /// <summary>Filters the list.</summary>
    [Authored(Required = true)] public UICharacterFilterPanel filterPanel;

    /// <summary>The button for all, when it would do something.</summary>
    [Authored(Required = true)] public SceneObject invokeAllEnabledRect;

    /// <summary>The button for all, when it wouldn't.</summary>
    [Authored(Required = true)] public SceneObject invokeAllDisabledRect;

    /// <summary>Panels are chosen by tabs; otherwise by whoever opens the screen.</summary>
    [Authored] public bool useTab;

    /// <summary>A tab for each panel, in the order of the upgrades.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    /// <summary>One for each way to upgrade, in their order.</summary>
    [Authored] public AbstractUpgradePanel<TThing, TUpgrade>[] panels = [];

    /// <summary>A row for every four.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    /// <summary>When it changes, others can rise in grade.</summary>
    [Authored] public CurrencyDefinition? upgradeContextualCurrency;

    /// <summary>Text key: there is nothing to upgrade.</summary>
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

    /// <summary>What is listed now.</summary>
    protected List<TThing> Things { get; private set; } = [];

    /// <summary>Whether the tab of the open panel has a mark.</summary>
    protected abstract bool HasMark { get; }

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
        // The mark on the tab doesn't stand for what was chosen on the panel before, if that can't rise here.
        if (!_isLedOn && HasMark && Chosen != null && !value.IsDue(Chosen) && Things.Find(value.IsDue) is { } due) Select(due);
        _isAlertDirty = true;
        if (IsActive) PingSystem.Ping(this, new UIUpgradePanelSelect(this));
    }

    /// <summary>To another panel with what is chosen. The list keeps its order and place: the player goes on where the pointer is.</summary>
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
        else SettingHub.I.UI.OpenRaiseQuestion(invokeAllTitleKey, Panel.InvokeAllMessageKey != "" ? Panel.InvokeAllMessageKey : invokeAllMessageKey, Panel.GainsKey, Panel.Reckon(Things), Panel.InvokeAll);
    }

    /// <summary>False when the screen is closed or on its way out.</summary>
    protected bool Choose(TThing? thing)
    {
        if (!IsActive) return false;
        Chosen = thing;
        Panel?.Show(thing);
        return true;
    }

    /// <summary>All that the open panel can be used on, sorted.</summary>
    protected abstract List<TThing> List();

    /// <summary>Those that can be upgraded now come first.</summary>
    protected abstract void SortByUpgrade();

    protected abstract void SortByNext();

    /// <summary>The player has seen what can be upgraded.</summary>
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

    /// <summary>Things may be upgraded now, or no longer. With the currency that grades take, others may come first.</summary>
    protected bool OnUpgradeCurrency(string currencyId)
    {
        // Grades are the first kind of upgrade of everything.
        if (!OnUpgraded() || !Panel!.UpgradeType.Equals(default(TUpgrade)) || currencyId != upgradeContextualCurrency?.Id) return false;
        _isOrderOld = true;
        return true;
    }

    /// <summary>There is one thing more or less to list.</summary>
    protected bool OnOwned() => _isOrderOld = true;

    /// <summary>The list keeps its order and place: the player goes on where the finger is.</summary>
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
        // Only an open screen lets choose.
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

    /// <summary>Chooses it and tells the list.</summary>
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
