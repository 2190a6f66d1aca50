namespace Stellan.Beta;

/// <summary>Asks the player to raise a hero to a level. A finger points at the hero's button whenever the hero's lane is open.</summary>
public sealed class LevelUpPracticeGuideData : AbstractGuideData
{
    /// <summary>The screen on which the finger appears.</summary>
    [Authored(Required = true)] public Lazy<UITourDetailDisplay?> canvas;

    /// <summary>The hero who has to be raised.</summary>
    [Authored(Required = true)] public CharacterDefinition character;

    /// <summary>The level to reach, counted from 0: one less than players see.</summary>
    [Authored(Min = 1)] public int level;

    /// <summary>
    /// Returns the level, as players see it, that the current goal or a later one requires of the hero. Null if no goal does.
    /// </summary>
    public static int? FindLevelAhead(Character hero)
    {
        for (var goal = ProjectManager.I.Guide.Current?.Asset; goal != null; goal = goal.spec.next)
            if (goal.spec.data is LevelUpPracticeGuideData practice && practice.character == hero.Definition && practice.level > hero.Level) return practice.level + 1;
        return null;
    }

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new LevelUpPracticeGuide(this, instance);
}

public sealed class LevelUpPracticeGuide(LevelUpPracticeGuideData data, GuideAssetInstance owner) : AbstractObjectiveGuide(owner)
{
    private static readonly TrackerType[] Buttons =
        [TrackerType.TourDetailFirstLevelUp, TrackerType.TourDetailSecondLevelUp, TrackerType.TourDetailThirdLevelUp, TrackerType.TourDetailFourthLevelUp];

    private int value;

    /// <summary>The level to reach, as players see it.</summary>
    public override int Max => data.level + 1;

    public override int Value => value + 1;

    private Character? Hero => CharacterFactory.Instance.Instances.GetValueOrDefault(data.character.Id);

    public override void Activate()
    {
        Refresh();
        Listen<UICanvasLaunchFinish>(e =>
        {
            if (Owner.IsAchieved || !e.canvas.Is(data.canvas.Value!.ID)) return false;
            var page = (UITourDetailDisplay)e.canvas;
            GuideUsher.Show(() => FindButton(page), () => Owner is { IsActive: true, IsAchieved: false } && page.IsActive);
            return true;
        });
        Listen<CharacterLevelChangedEvent>(e => !Owner.IsAchieved && e.CharacterId == data.character.Id && Refresh());
    }

    /// <summary>Opens the page of the hero's lane, or the hero's own page if the hero is in no lane.</summary>
    public override void OnNavigate()
    {
        if (Array.Find(SettingHub.I.GameSlot.tours, t => PlaceIn(GameSlotFactory.Instance.Instances[t.Id]) >= 0) is { } lane) OpenLane(lane.Id);
        else if (Hero is { } hero) Screens.OpenCharacterDetailPopup(hero, null);
    }

    private bool Refresh()
    {
        value = Hero?.Level ?? 0;
        // A player without the hero may never get one, so that the goal is then achieved at once.
        if (Hero == null || value >= data.level) Owner.Achieve();
        InvokePropertyChanged();
        return true;
    }

    private int PlaceIn(GameSlot lane) => lane.CharacterIds.ToList().IndexOf(data.character.Id);

    /// <summary>Returns the hero's button if the hero is in the party that the page shows.</summary>
    private RectShape? FindButton(UITourDetailDisplay page) =>
        PlaceIn(page.GameSlot) is >= 0 and var place ? UIGuideOverlayTracker.GetTracker(Buttons[place < Buttons.Length ? place : 0])?.Rect : null;
}
