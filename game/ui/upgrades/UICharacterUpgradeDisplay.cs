namespace Stellan.Beta;

public readonly record struct UICharacterUpgradeRegistry(SceneObject Prefab, CharacterUpgradeType upgradeType, Character? character = null) : IUICanvasRegistry;

/// <summary>Raises grades, skills, limits and elements: one panel for each, over the list of the player's characters.</summary>
public sealed class UICharacterUpgradeDisplay : AbstractUIDisplayCanvas<UICharacterUpgradeDisplay, UICharacterUpgradeRegistry>, ICharacterFilterable
{
    private const float TabHeight = 40;

    /// <summary>Holds the panels; makes room for the tabs.</summary>
    [Authored] public RectShape? panel;

    /// <summary>Names the order.</summary>
    [Authored] public Label? sortLabel;

    /// <summary>Filters the list.</summary>
    [Authored] public UICharacterFilterPanel? filterPanel;

    /// <summary>The button for all, when it would do something.</summary>
    [Authored] public SceneObject? invokeAllEnabledRect;

    /// <summary>The button for all, when it wouldn't.</summary>
    [Authored] public SceneObject? invokeAllDisabledRect;

    /// <summary>Panels are chosen by tabs; otherwise by whoever opens the screen.</summary>
    [Authored] public bool useTab;

    /// <summary>A tab for each panel, in the order of the upgrades.</summary>
    [Authored] public TabGroup? tabGroup;

    /// <summary>One for each upgrade.</summary>
    [Authored] public UICharacterUpgradeDisplayAbstractPanel[] panels = [];

    /// <summary>A row for every four characters.</summary>
    [Authored] public InfiniteScrollView? scrollView;

    /// <summary>When it changes, others can rise in grade.</summary>
    [Authored] public CurrencyDefinition? upgradeContextualCurrency;

    /// <summary>Text key: there is nobody to upgrade.</summary>
    [Authored] public string invokeAllDisabledMessageKey = "";

    /// <summary>Text key of the question's title.</summary>
    [Authored] public string invokeAllTitleKey = "";

    /// <summary>Text key of the question.</summary>
    [Authored] public string invokeAllMessageKey = "";

    private readonly Dictionary<CharacterUpgradeType, CharacterFilterControl> _filters = [];
    private CharacterSortType _sortType = (CharacterSortType)(-1);
    private List<Character> _characters = [];
    private bool _isListDirty;
    private bool _isAlertDirty;
    private bool _hasMadeRoom;

    public CharacterUpgradeType UpgradeType => Panel!.UpgradeType;

    public Character? Character { get; private set; }

    public UICharacterUpgradeDisplayAbstractPanel? Panel { get; private set; }

    public int Count => _characters.Count;

    public CharacterSortType SortType
    {
        get => _sortType;
        set
        {
            _sortType = value;
            CharacterRows.NameOrder(sortLabel!, value);
        }
    }

    public CharacterFilterControl Filter => _filters[UpgradeType];

    public Character GetCharacter(int index) => _characters[index];

    public void InitializeFilter()
    {
        filterPanel!.Initialize(this);
        foreach (var type in Enum.GetValues<CharacterUpgradeType>())
        {
            _filters[type] = new CharacterFilterControl();
            _filters[type].Initialize(filterPanel);
        }
    }

    public void ApplyFilter() => _isListDirty = true;

    public void OnCharacterSelect(Character? character)
    {
        if (!IsActive) return;
        Character = character;
        Panel?.SetCharacter(character);
        PingSystem.Ping(this, new UICharacterUpgradeDisplaySelect(character));
    }

    /// <summary>A panel came up.</summary>
    public void OnPanelSelect(UICharacterUpgradeDisplayAbstractPanel value)
    {
        Panel?.RemoveCharacter();
        Panel = value;
        value.SetCharacter(Character);
        SortType = (CharacterSortType)((int)CharacterSortType.GradeLevelInvokeable + (int)UpgradeType);
        _isListDirty = true;
        UpdateList();
        _isAlertDirty = true;
    }

    public void OnSortClick()
    {
        if (!IsActive) return;
        SortType = CharacterExtensions.Next(SortType, UpgradeType);
        _isListDirty = true;
    }

    public void OnInvokeAllClick()
    {
        if (!IsActive) return;
        if (!Panel!.IsInvokeAllPossible(_characters)) UIMessageOverlay.ShowRefusal(invokeAllDisabledMessageKey);
        else SettingHub.I.UI.OpenConfirmPopup(Localization.Get(invokeAllTitleKey), Localization.Get(invokeAllMessageKey), () => Panel!.InvokeAll(_characters), null, false);
    }

    protected override void ConstructDisplay()
    {
        initializeAction += () =>
        {
            tabGroup!.Owner.ActiveSelf = useTab;
            InitializeFilter();
        };
        activateAction += () =>
        {
            if (useTab) tabGroup!.Deselect();
            else ShowPanel(null);
            PingSystem.Listen<CurrencyAmountChangedEvent>(this, OnCurrencyAmountChanged);
        };
        launchAction += Launch;
        deactivateAction += () =>
        {
            PingSystem.Unlisten<CurrencyAmountChangedEvent>(this, OnCurrencyAmountChanged);
            _characters = [];
            filterPanel!.Close();
        };
    }

    protected override void OnFrame()
    {
        UpdateList();
        UpdateAlert();
    }

    private void Launch()
    {
        if (useTab)
        {
            if (!_hasMadeRoom)
            {
                _hasMadeRoom = true;
                panel!.Offset += new System.Numerics.Vector2(0, TabHeight);
            }
            int tab = (int)Registry.upgradeType;
            if (tab >= 0 && tab < tabGroup!.Buttons.Count) tabGroup.OnTabSelected(tabGroup.Buttons[tab]);
        }
        else ShowPanel(Registry.upgradeType);
        OnCharacterSelect(Registry.character);
    }

    private void ShowPanel(CharacterUpgradeType? type)
    {
        foreach (var one in panels) one.Owner.ActiveSelf = one.UpgradeType == type;
    }

    private bool OnCurrencyAmountChanged(CurrencyAmountChangedEvent message)
    {
        if (!IsActive || Panel?.UpgradeType != CharacterUpgradeType.GradeLevel || message.CurrencyId != upgradeContextualCurrency?.Id) return false;
        _isListDirty = true;
        return true;
    }

    private void UpdateList()
    {
        if (!_isListDirty || Panel == null) return;
        _isListDirty = false;
        _characters = CharacterRows.List(IsListed, SortType, CharacterRows.First(static c => c.HasSlot));
        scrollView!.Length = CharacterRows.CountFor(_characters.Count);
        bool canInvokeAll = Panel.IsInvokeAllPossible(_characters);
        invokeAllEnabledRect!.ActiveSelf = canInvokeAll;
        invokeAllDisabledRect!.ActiveSelf = !canInvokeAll;
    }

    private bool IsListed(Character character)
    {
        if (UpgradeType == CharacterUpgradeType.GradeLevel
            && (character.Id == SettingHub.I.Character.defaultCharacter!.Id || CharacterGradeUpTools.IsGradeMax(character))) return false;
        return !Filter.IsFiltered(character.Definition);
    }

    private void UpdateAlert()
    {
        if (!_isAlertDirty) return;
        _isAlertDirty = false;
        ProjectManager.I.Character.ToggleAlert(UpgradeType);
    }
}
