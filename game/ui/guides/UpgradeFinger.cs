namespace Stellan.Beta;

/// <summary>Shows who can rise: a finger lies on the first of them until somebody is chosen, and is in nobody's way.</summary>
internal static class UpgradeFinger
{
    private const int FramesToOpen = 4;

    /// <summary>Opens the page on which heroes rise in that way.</summary>
    public static void Open(CharacterUpgradeType way)
    {
        SettingHub.I.UI.OpenManagerWindow();
        SettingHub.I.UI.OpenCharacterUpgradeDisplay(way);
        Show();
    }

    /// <summary>On the page that is open.</summary>
    public static void Show() => ProjectManager.I.StartRoutine(Point());

    private static IEnumerator<Wait?> Point()
    {
        // The list is there a frame after the page.
        for (int i = 0; i < FramesToOpen; i++) yield return null;
        if (UICharacterUpgradeDisplay.I is not { IsActive: true, Character: null } page
            || page.Owner.AllBelow<UICharacterUpgradeDisplayGroupItem>(false).Find(c => c.contextHolder!.Character is { } hero && CanRise(hero, page.UpgradeType)) is not { } cell) yield break;
        var finger = SettingHub.I.UI.OpenGuideOverlay();
        finger.SetUsher((RectShape)cell.Transform);
        while (finger is { Exists: true, IsClosing: false } && page is { IsActive: true, Character: null }) yield return null;
        if (finger is { Exists: true, IsClosing: false }) finger.OnExitClick();
    }

    private static bool CanRise(Character hero, CharacterUpgradeType way) => way switch
    {
        CharacterUpgradeType.GradeLevel => CharacterGradeUpTools.CanUpgrade(hero),
        CharacterUpgradeType.SkillLevel => CharacterSkillLevelUpTools.CanSkillLevelUp(hero),
        CharacterUpgradeType.LimitLevel => CharacterLimitLevelUpTools.CanLimitLevelUp(hero),
        _ => CharacterElementLevelUpTools.CanElementLevelUp(hero),
    };
}
