namespace Stellan.Beta;

/// <summary>The formation that some characters make, with its bonuses.</summary>
public sealed class UIPartyFormation : Component
{
    /// <summary>By race or by job.</summary>
    [Authored] public FormationCategory category;

    /// <summary>The formation's name.</summary>
    [Authored(Required = true)] public Label title;

    /// <summary>Each gets what one place asks for.</summary>
    [Authored] public Image[] icons = [];

    /// <summary>Each gets one bonus; those too many hide.</summary>
    [Authored] public UIKeyValueItem[] buffs = [];

    /// <summary>Tells how a better one comes about, while this adds nothing.</summary>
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
