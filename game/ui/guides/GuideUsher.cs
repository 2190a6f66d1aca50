namespace Stellan.Beta;

/// <summary>Points at a place with a hand that blocks nothing, as long as this is useful.</summary>
internal static class GuideUsher
{
    /// <summary>Number of frames after which a screen that has just been opened has filled its lists.</summary>
    private const int FramesToOpen = 4;

    private const float SecondsBetweenLooks = 0.1f;

    /// <summary>Group of the heroes who don't need a higher level limit yet.</summary>
    private const int Useless = 2;

    /// <summary>Points at the way to another world.</summary>
    public static void ShowPortal(Func<bool> isWanted) =>
        Show(static () => UIGuideOverlayTracker.GetTracker(TrackerType.WorldPortal)?.Rect, () => isWanted() && UIWorldWindow.I is { Owner.IsActive: true });

    /// <summary>
    /// Opens the page for a kind of upgrade, and points at the first hero who can be upgraded until the player has chosen one.
    /// </summary>
    public static void OpenUpgrade(CharacterUpgradeType way, Character? hero = null)
    {
        SettingHub.I.UI.OpenCharacterUpgradeDisplay(way, hero);
        ShowUpgrade();
    }

    /// <summary>Points at the first hero who can be upgraded on the page that is open.</summary>
    public static void ShowUpgrade() => Show(FindCandidate, static () => UICharacterUpgradeDisplay.I is { IsActive: true, Character: null });

    /// <summary>Points at a place. The hand goes away while there is no such place or it can't be clicked.</summary>
    /// <param name="find">Returns the place. Called all the time.</param>
    /// <param name="isWanted">As soon as it returns false, the hand goes away for good.</param>
    public static void Show(Func<RectShape?> find, Func<bool> isWanted) => ProjectManager.I.StartRoutine(Point(find, isWanted));

    private static IEnumerator<Wait?> Point(Func<RectShape?> find, Func<bool> isWanted)
    {
        for (int i = 0; i < FramesToOpen; i++) yield return null;
        while (isWanted())
        {
            yield return Wait.RealSeconds(SecondsBetweenLooks);
            // A question or a list of filters may cover the place for a while.
            if (find() is not { } place || Pointer.FindPoint(place.Owner) == null) continue;
            var finger = SettingHub.I.UI.OpenGuideOverlay();
            finger.SetUsher(place);
            while (finger is { Exists: true, IsClosing: false } && isWanted() && find() == place && finger.IsReachable()) yield return Wait.RealSeconds(SecondsBetweenLooks);
            if (finger is { Exists: true, IsClosing: false }) finger.OnExitClick();
        }
    }

    /// <summary>Returns the cell of the first hero who can be upgraded.</summary>
    private static RectShape? FindCandidate()
    {
        var page = UICharacterUpgradeDisplay.I!;
        var cells = page.Owner.AllBelow<UICharacterUpgradeDisplayGroupItem>(false).Where(c =>
            c.contextHolder.Character is { } hero && DataHub.CharacterContexts[hero] is { } context && ProjectManager.CharacterModule.CanRise(context, page.UpgradeType));
        if (page.UpgradeType == CharacterUpgradeType.LimitLevel)
            cells = cells.Where(static c => Pointer.FindPoint(c.Owner) != null).Select(static c => (Cell: c, Rank: RankForLimit(c.contextHolder.Character!)))
                .Where(static c => c.Rank.Group != Useless || LimitLevelUpGuide.IsCurrent).OrderBy(static c => c.Rank).Select(static c => c.Cell);
        return (RectShape?)cells.FirstOrDefault()?.Transform;
    }

    /// <summary>
    /// Returns the hero's place in the order in which limits should rise. A higher level limit is most useful to heroes who fight in a lane
    /// and are closest to their limit. For heroes who don't need one it only counts towards a goal, so the lowest price comes first.
    /// </summary>
    private static (int Group, int Order) RankForLimit(Character hero)
    {
        int left = CharacterLevelUpTools.LevelMost(hero) - hero.Level;
        if (hero.Slot is { } lane && GameSlotExtensions.IsTourSlot(lane)) return (0, left);
        if (hero.HasSlot || left <= 0) return (1, left);
        return (Useless, CharacterLimitLevelUpTools.GetLimitLevelUpCost(hero));
    }
}
