namespace Stellan.Beta;

/// <summary>A finger that lies on a place and is in nobody's way, for as long as it is of use.</summary>
internal static class GuideUsher
{
    /// <summary>Screens that have just been opened have their lists by then.</summary>
    private const int FramesToOpen = 4;

    private const float SecondsBetweenLooks = 0.1f;

    /// <summary>Lies on the way to another world.</summary>
    public static void ShowPortal(Func<bool> isWanted) =>
        Show(static () => UIGuideOverlayTracker.GetTracker(TrackerType.WorldPortal)?.Rect, () => isWanted() && UIWorldWindow.I is { Owner.IsActive: true });

    /// <summary>Opens the page on which heroes rise in that way, and lies on the first who can until somebody is chosen.</summary>
    public static void OpenUpgrade(CharacterUpgradeType way, Character? hero = null)
    {
        SettingHub.I.UI.OpenCharacterUpgradeDisplay(way, hero);
        ShowUpgrade();
    }

    /// <summary>The same on the page that is open.</summary>
    public static void ShowUpgrade() => Show(FindCandidate, static () => UICharacterUpgradeDisplay.I is { IsActive: true, Character: null });

    /// <summary>Lies on whatever is found, and goes while that is nothing or can't be touched.</summary>
    /// <param name="find">Asked all the time.</param>
    /// <param name="isWanted">At the first no it goes for good.</param>
    public static void Show(Func<RectShape?> find, Func<bool> isWanted) => ProjectManager.I.StartRoutine(Point(find, isWanted));

    private static IEnumerator<Wait?> Point(Func<RectShape?> find, Func<bool> isWanted)
    {
        for (int i = 0; i < FramesToOpen; i++) yield return null;
        while (isWanted())
        {
            yield return Wait.RealSeconds(SecondsBetweenLooks);
            // A question or a list of filters may lie over the place for a while.
            if (find() is not { } place || Pointer.FindPoint(place.Owner) == null) continue;
            var finger = SettingHub.I.UI.OpenGuideOverlay();
            finger.SetUsher(place);
            while (finger is { Exists: true, IsClosing: false } && isWanted() && find() == place && finger.IsReachable()) yield return Wait.RealSeconds(SecondsBetweenLooks);
            if (finger is { Exists: true, IsClosing: false }) finger.OnExitClick();
        }
    }

    /// <summary>The first who can rise. A higher limit is of use first to whoever fights in a lane and is nearest to his.</summary>
    private static RectShape? FindCandidate()
    {
        var page = UICharacterUpgradeDisplay.I!;
        var cells = page.Owner.AllBelow<UICharacterUpgradeDisplayGroupItem>(false).Where(c =>
            c.contextHolder.Character is { } hero && DataHub.CharacterContexts[hero] is { } context && ProjectManager.CharacterModule.CanRise(context, page.UpgradeType));
        if (page.UpgradeType == CharacterUpgradeType.LimitLevel)
            cells = cells.Select(static c => (Cell: c, Hero: c.contextHolder.Character!, Left: CharacterLevelUpTools.LevelMost(c.contextHolder.Character!) - c.contextHolder.Character!.Level))
                .Where(static c => (c.Hero.HasSlot || c.Left <= 0) && Pointer.FindPoint(c.Cell.Owner) != null)
                .OrderBy(static c => c.Hero.Slot is not { } lane || !GameSlotExtensions.IsTourSlot(lane)).ThenBy(static c => c.Left).Select(static c => c.Cell);
        return (RectShape?)cells.FirstOrDefault()?.Transform;
    }
}
