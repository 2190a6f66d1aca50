namespace Stellan.Beta;

/// <summary>
/// What home offers to make the lanes stronger. Once every hero in them stands at his limit, gold raises nobody, and where most could have a higher one now,
/// it only raises the few others: then it is the way to the limits. Where gold would go to a lane that has won all, it is the way to the one that can win next.
/// Otherwise it is the button that levels up.
/// </summary>
public sealed class UIHomeRaise : Component, IPingReceiver
{
    /// <summary>Levels up, leads to the limits, and leads to a lane.</summary>
    [Authored(Required = true)] public SceneObject levels, limits, help;

    /// <summary>Shows that lane to its button.</summary>
    [Authored(Required = true)] public GameSlotContextHolder lane;

    private readonly Ticker _looks = new(0.5);
    private ProjectManager.UIModule _locks = null!;

    /// <summary>Gold raises nobody in the lanes, or only few.</summary>
    public static bool AreLimitsDue => ProjectManager.I.UI.IsLimitLevelUpUnlocked && FindFighters() is { Count: > 0 } fighters
        && ((fighters.TrueForAll(CharacterLevelUpTools.IsLevelMost) && fighters.Exists(static h => !CharacterLimitLevelUpTools.IsLimitLevelMax(h)))
            || fighters.Count(CharacterLimitLevelUpTools.IsWaiting) * 2 > fighters.Count);

    /// <summary>Whom more levels would help, while the next ones would go to a lane that has won all: of the lanes that are too weak the one that lacks least. It gets on first.</summary>
    public static GameSlot? LaneToHelp => StellanManager.AutomationModule.NextInTurn?.Slot is not { } next || !DataHub.GameSlotContexts[next.Id]!.IsLandDone ? null
        : GameSlotFactory.Instance.Tours.Where(static l => l.HasCharacters && DataHub.GameSlotContexts[l.Id]!.IsTooWeak)
            .MaxBy(static l => DataHub.GameSlotContexts[l.Id] is { Ahead: { } ahead } context ? context.ScoreAt(ahead) / (double)ahead.RecommendedBattleScore : 0);

    /// <summary>Shows whoever is weakest of those whose limit can rise; when there is none, who lacks least for it.</summary>
    public void OpenLimits()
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

    /// <summary>Lanes win and lose by themselves.</summary>
    protected override void OnLateFrame()
    {
        if (_looks.Tick()) Refresh();
    }

    protected override void OnDestroy() => _locks.onPropertyChanged -= OnUnlocked;

    private static int FindLack(Character hero) =>
        CharacterLimitLevelUpTools.GetLimitLevelUpCost(hero) - (CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(hero, out var price) ? price.Amount : 0);

    private static List<Character> FindFighters() =>
        [.. CharacterFactory.Instance.Instances.Values.Where(static h => h.Slot is { } slot && GameSlotExtensions.IsTourSlot(slot))];

    private void OnUnlocked() => Refresh();

    private bool Refresh()
    {
        _looks.Restart();
        bool areLimitsDue = AreLimitsDue;
        var needy = areLimitsDue ? null : LaneToHelp;
        var shown = areLimitsDue ? limits : needy != null ? help : levels;
        if (shown.ActiveSelf && needy == lane.GameSlot) return false;
        // Whoever clicks there goes on for what he has seen.
        Pointer.IgnoreLate(Owner);
        if (needy == null) lane.RemoveContext();
        else lane.SetContext(needy);
        foreach (var way in (ReadOnlySpan<SceneObject>)[levels, limits, help]) way.ActiveSelf = way == shown;
        return false;
    }
}
