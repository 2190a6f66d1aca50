namespace Stellan.Beta;

/// <summary>Shows the formation that a lane's party makes, with its bonuses.</summary>
public sealed class UITourDetailPopupFormation : Component, IPingReceiver
{
    /// <summary>Whether the formation depends on races or on jobs.</summary>
    [Authored] public FormationCategory category;

    /// <summary>Shows the formation's name.</summary>
    [Authored(Required = true)] public Label title;

    /// <summary>Each shows what the formation requires in one place.</summary>
    [Authored] public Image[] icons = [];

    /// <summary>Each shows one bonus. The ones that aren't needed are hidden.</summary>
    [Authored] public UIKeyValueItem[] buffs = [];

    /// <summary>Explains how to get a better formation. Shown while the current one adds nothing.</summary>
    [Authored] public SceneObject? hint;

    private string?[] _characterIds = [];
    private Formation? _formation;
    private bool _isDirty;
    private bool _isDrawnAnew;

    private UITourDetailDisplay Display => Owner.GetAbove<UITourDetailDisplay>()!;

    public void Refresh()
    {
        if (!Display.IsActive)
        {
            _isDirty = true;
            return;
        }
        if (!_isDirty) return;
        _isDirty = false;
        var ids = Display.GameSlot.CharacterIds;
        if (ids.Count == 0) return;
        SettingHub.I.GameSlot.TryFindFormation(category, ids!, out var formation);
        if (_isDrawnAnew || !ids.SequenceEqual(_characterIds)) Draw([.. ids], formation);
        _isDrawnAnew = false;
    }

    public void OpenFormationDetail()
    {
        if (_formation != null) SettingHub.I.UI.OpenFormationHelpPopup(category, _characterIds);
    }

    protected override void OnEnable()
    {
        _isDirty = _isDrawnAnew = true;
        this.Listen<GameSlotSetCharacterEvent>(OnSetCharacter);
        this.Listen<LanguageChanged>(OnLanguageChanged);
    }

    protected override void OnFrame() => Refresh();

    private void Draw(string?[] ids, Formation? formation)
    {
        _characterIds = ids;
        _formation = formation;
        title.SetKey(FormationViews.TitleKeyOf(formation));
        for (int i = 0; i < icons.Length; i++)
            FormationViews.SetIcon(icons[i], formation == null || i >= ids.Length ? null : FormationViews.FindOwned(ids[i]), formation, category);
        FormationViews.SetBuffs(buffs, formation);
        if (hint != null) hint.ActiveSelf = formation is not { buffs.Length: > 0 };
    }

    private bool OnLanguageChanged(LanguageChanged _) => _isDirty = _isDrawnAnew = true;

    private bool OnSetCharacter(GameSlotSetCharacterEvent message)
    {
        if (!Display.IsActive || message.GameSlotId != Display.GameSlot.Id) return false;
        _isDirty = true;
        return true;
    }
}
