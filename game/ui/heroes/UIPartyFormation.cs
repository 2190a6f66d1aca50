namespace Stellan.Beta;

/// <summary>Shows the formation that some characters have, with its bonuses.</summary>
public sealed class UIPartyFormation : Component
{
    /// <summary>Whether the formation goes by race or by job.</summary>
    [Authored] public FormationCategory category;

    /// <summary>Shows the formation's name.</summary>
    [Authored(Required = true)] public Label title;

    /// <summary>Show what the hero at each place contributes.</summary>
    [Authored] public Image[] icons = [];

    /// <summary>Show one bonus each. Those that aren't needed are hidden.</summary>
    [Authored] public UIKeyValueItem[] buffs = [];

    /// <summary>Says how to get a better formation. Shown while there are no bonuses.</summary>
    [Authored] public SceneObject? hint;

    private IReadOnlyList<string> _characterIds = [];

    public void Refresh(IReadOnlyList<string?>? characterIds)
    {
        if (characterIds is not { Count: > 0 } || characterIds.Contains(null)
            || !SettingHub.I.GameSlot.TryFindFormation(category, characterIds!, out var formation))
        {
            Clear();
            return;
        }
        _characterIds = characterIds!;
        title.SetKey(FormationViews.TitleKeyOf(formation));
        for (int i = 0; i < icons.Length && i < characterIds.Count; i++) FormationViews.SetIcon(icons[i], FormationViews.Find(characterIds[i]), formation, category);
        ShowBuffs(formation);
    }

    public void Clear()
    {
        _characterIds = [];
        title.SetKey(FormationViews.TitleKeyOf(null));
        foreach (var icon in icons) icon.Owner.ActiveSelf = false;
        ShowBuffs(null);
    }

    public void OpenFormationDetail() => SettingHub.I.UI.OpenFormationHelpPopup(category, _characterIds);

    private void ShowBuffs(Formation? formation)
    {
        FormationViews.SetBuffs(buffs, formation);
        if (hint != null) hint.ActiveSelf = formation is not { buffs.Length: > 0 };
    }
}
