namespace Stellan.Beta;

/// <summary>
/// Replaces the button that levels up heroes by the way to their level limits when gold no longer helps most of them: because every hero in
/// the lanes has reached the limit, or because more than half of them could have a higher limit now.
/// </summary>
public sealed class UIHomeLimits : Component, IPingReceiver
{
    /// <summary>The button that levels up, and the one that leads to the limits.</summary>
    [Authored(Required = true)] public SceneObject levels, limits;

    private ProjectManager.UIModule _locks = null!;

    /// <summary>Whether gold raises none of the heroes in the lanes, or only few.</summary>
    private static bool IsDue => ProjectManager.I.UI.IsLimitLevelUpUnlocked && FindFighters() is { Count: > 0 } fighters
        && ((fighters.TrueForAll(CharacterLevelUpTools.IsLevelMost) && fighters.Exists(static h => !CharacterLimitLevelUpTools.IsLimitLevelMax(h)))
            || fighters.Count(CharacterLimitLevelUpTools.IsWaiting) * 2 > fighters.Count);

    /// <summary>
    /// Opens the level limits with the hero of the lowest level whose limit can be raised. If there is none, chooses the hero who lacks
    /// least for it.
    /// </summary>
    public void Open()
    {
        var fighters = FindFighters();
        GuideUsher.OpenUpgrade(CharacterUpgradeType.LimitLevel, fighters.Where(CharacterLimitLevelUpTools.IsWaiting).MinBy(static h => h.Level)
            ?? fighters.Where(static h => !CharacterLimitLevelUpTools.IsLimitLevelMax(h)).OrderBy(CharacterLimitLevelUpTools.IsLimitLevelMost).ThenBy(FindLack).FirstOrDefault());
    }

    protected override void OnCreate()
    {
        _locks = ProjectManager.I.UI;
        _locks.onPropertyChanged += OnUnlocked;
        this.Listen<CharacterLevelChangedEvent>(_ => Refresh());
        this.Listen<CharacterLimitLevelUpEvent>(_ => Refresh());
        this.Listen<CharacterSetSlotEvent>(_ => Refresh());
        this.Listen<CharacterUnsetSlotEvent>(_ => Refresh());
    }

    protected override void OnEnable() => Refresh();

    protected override void OnDestroy() => _locks.onPropertyChanged -= OnUnlocked;

    private static int FindLack(Character hero) =>
        CharacterLimitLevelUpTools.GetLimitLevelUpCost(hero) - (CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(hero, out var price) ? price.Amount : 0);

    private static List<Character> FindFighters() =>
        [.. CharacterFactory.Instance.Instances.Values.Where(static h => h.Slot is { } slot && GameSlotExtensions.IsTourSlot(slot))];

    private void OnUnlocked() => Refresh();

    private bool Refresh()
    {
        bool isDue = IsDue;
        (levels.ActiveSelf, limits.ActiveSelf) = (!isDue, isDue);
        return false;
    }
}
