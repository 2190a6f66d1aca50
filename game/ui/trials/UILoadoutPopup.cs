namespace Stellan.Beta;

public readonly record struct UILoadoutRegistry(SceneObject Prefab, IReadOnlyList<string?> CharacterIds, Action<Loadout>? OnSelect) : IUICanvasRegistry;

/// <summary>
/// Lists the saved parties. The party with which the popup was opened can be saved in any of them, and any of them can be loaded.
/// </summary>
public sealed class UILoadoutPopup : AbstractUIPopupCanvas<UILoadoutPopup, UILoadoutRegistry>
{
    /// <summary>The button that empties the chosen party, with a look for when it can be used and for when it can't.</summary>
    [Authored(Required = true)] public RectShape clearEnabledButton, clearDisabledButton;

    /// <summary>The button that loads the chosen party, with a look for when it can be used and for when it can't.</summary>
    [Authored(Required = true)] public RectShape loadEnabledButton, loadDisabledButton;

    /// <summary>The button that saves the current party, with a look for when it can be used and for when it can't.</summary>
    [Authored(Required = true)] public RectShape saveEnabledButton, saveDisabledButton;

    /// <summary>
    /// The save button while the chosen party is empty. It stands out, because saving is then the only reason to be here.
    /// </summary>
    [Authored(Required = true)] public RectShape saveFirstButton;

    /// <summary>The rows, one for each saved party.</summary>
    [Authored] public UILoadoutPopupItem[] items = [];

    private IReadOnlyList<string?> characterIds = [];

    public Loadout Loadout { get; private set; } = null!;

    private bool CanSave => characterIds.Any(static id => !string.IsNullOrEmpty(id));

    public void SelectLoadout(Loadout loadout)
    {
        Loadout = loadout;
        foreach (var item in items) item.IsSelected = item.Loadout == loadout;
        RefreshButtons();
    }

    public void ClearLoadout()
    {
        if (!IsActive || !Loadout.HasCharacters) return;
        Loadout.ClearAllCharacters();
        RefreshButtons();
    }

    public void LoadLoadout()
    {
        if (!IsActive || !Loadout.HasCharacters) return;
        Registry.OnSelect?.Invoke(Loadout);
        IsActive = false;
    }

    public void SaveLoadout()
    {
        if (!IsActive || !CanSave) return;
        Loadout.SaveFromTargetList(characterIds);
        RefreshButtons();
    }

    protected override void ConstructPopup() => launchAction += () =>
    {
        characterIds = Registry.CharacterIds;
        var same = CanSave ? Array.Find(items, i => i.Loadout!.IsUnlocked && i.Loadout.CharacterIds.SequenceEqual(characterIds)) : null;
        SelectLoadout((same ?? items[0]).Loadout!);
    };

    private void RefreshButtons()
    {
        LevelButtons.Show(clearEnabledButton, clearDisabledButton, Loadout.HasCharacters);
        LevelButtons.Show(loadEnabledButton, loadDisabledButton, Loadout.HasCharacters);
        saveDisabledButton.Owner.ActiveSelf = !CanSave;
        saveFirstButton.Owner.ActiveSelf = CanSave && !Loadout.HasCharacters;
        saveEnabledButton.Owner.ActiveSelf = CanSave && Loadout.HasCharacters;
    }
}

/// <summary>A row with a saved party.</summary>
public sealed class UILoadoutPopupItem : Component
{
    /// <summary>Provides the party to everything below it.</summary>
    [Authored(Required = true)] public LoadoutContextHolder contextHolder;

    /// <summary>Shown while the party is chosen.</summary>
    [Authored(Required = true)] public RectShape selectedRect;

    /// <summary>The saved party that the row shows.</summary>
    [Authored(Required = true)] public LoadoutDefinition loadout;

    public Loadout? Loadout { get; private set; }

    public bool IsSelected
    {
        get => selectedRect.Owner.ActiveSelf;
        set => selectedRect.Owner.ActiveSelf = value;
    }

    /// <summary>Selects the saved party, unless it is still locked.</summary>
    public void OnClick()
    {
        if (Loadout!.IsUnlocked) Owner.GetAbove<UILoadoutPopup>()!.SelectLoadout(Loadout);
    }

    protected override void OnEnable()
    {
        Loadout = LoadoutFactory.Instance.Instances[loadout.Id];
        contextHolder.SetContext(loadout);
    }
}

/// <summary>Shows the name of the formation that the party above has.</summary>
public sealed class UILoadoutPopupFormation : Component, IPingReceiver
{
    /// <summary>Whether the formation goes by race or by job.</summary>
    [Authored] public FormationCategory category;

    /// <summary>Shows the formation's name.</summary>
    [Authored(Required = true)] public Label title;

    private Formation? formation;
    private LoadoutContextHolder _parent = null!;
    private Loadout? _shown;
    private bool _isDirty;

    public void OpenFormationDetail()
    {
        if (formation != null) SettingHub.I.UI.OpenFormationHelpPopup(category, _parent.Loadout!.CharacterIds);
    }

    protected override void OnCreate() => _parent = Owner.GetAbove<LoadoutContextHolder>()!;

    protected override void OnEnable()
    {
        _isDirty = true;
        this.Listen<LoadoutSetCharacterEvent>(OnSetCharacter);
        this.Listen<LanguageChanged>(OnLanguageChanged);
    }

    protected override void OnFrame()
    {
        if (!_isDirty && _shown == _parent.Loadout) return;
        (_isDirty, _shown) = (false, _parent.Loadout);
        if (_shown is not { CharacterIds: { Count: > 0 } ids }) return;
        SettingHub.I.GameSlot.TryFindFormation(category, ids!, out formation);
        title.Text = Localization.Get(FormationViews.TitleKeyOf(formation));
    }

    private bool OnLanguageChanged(LanguageChanged _) => _isDirty = true;

    private bool OnSetCharacter(LoadoutSetCharacterEvent message) => message.LoadoutId == _parent.Loadout?.Id && (_isDirty = true);
}
