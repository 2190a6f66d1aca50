namespace Stellan.Beta;

/// <summary>Points at a place with a hand that blocks nothing, as long as this is useful.</summary>
internal static class GuideUsher
{
    /// <summary>Number of frames after which a screen that has just been opened has filled its lists.</summary>
    private const int FramesToOpen = 4;

    private const float SecondsBetweenLooks = 0.1f;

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
        return (RectShape?)page.Owner.AllBelow<UICharacterUpgradeDisplayGroupItem>(false).FirstOrDefault(c =>
            c.contextHolder.Character is { } hero && DataHub.CharacterContexts[hero] is { } context && ProjectManager.CharacterModule.CanRise(context, page.UpgradeType))?.Transform;
    }
}
