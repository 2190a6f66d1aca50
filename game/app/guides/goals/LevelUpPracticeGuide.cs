namespace Stellan.Beta;

/// <summary>Brings a hero to a level. A finger lies on his button wherever his lane is open.</summary>
public sealed class LevelUpPracticeGuideData : AbstractGuideData
{
    /// <summary>The screen on which the finger lies.</summary>
    [Authored(Required = true)] public Lazy<UITourDetailDisplay?>? canvas;

    /// <summary>The hero.</summary>
    [Authored(Required = true)] public CharacterDefinition? character;

    /// <summary>The level, one less than players see.</summary>
    [Authored(Min = 1)] public int level;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new LevelUpPracticeGuide(this, instance);
}

public sealed class LevelUpPracticeGuide(LevelUpPracticeGuideData data, GuideAssetInstance owner) : AbstractObjectiveGuide(owner)
{
    private static readonly TrackerType[] Buttons =
        [TrackerType.TourDetailFirstLevelUp, TrackerType.TourDetailSecondLevelUp, TrackerType.TourDetailThirdLevelUp, TrackerType.TourDetailFourthLevelUp];

    private string slotId = "";
    private int value;
    private UITourDetailDisplay? canvas;
    private UIGuideOverlay? guide;

    /// <summary>Levels as players see them.</summary>
    public override int Max => data.level + 1;

    public override int Value => value + 1;

    private Character? Hero => CharacterFactory.Instance.Instances.GetValueOrDefault(data.character!.Id);

    public override void Activate()
    {
        slotId = Array.Find(SettingHub.I.GameSlot.tours, t => GameSlotFactory.Instance.Instances[t.Id].CharacterIds.Contains(data.character!.Id))?.Id ?? "";
        Refresh();
        Follow<UICanvasLaunchFinish>(e => e.canvas.Is(data.canvas!.Value!.ID), e =>
        {
            canvas = e.canvas as UITourDetailDisplay;
            CreateUsher();
        });
        Follow<UICanvasEjectBegin>(e => e.canvas == canvas, _ =>
        {
            RemoveUsher();
            canvas = null;
        });
        Follow<CharacterLevelChangedEvent>(e => e.CharacterId == data.character!.Id, _ => Refresh());
        Follow<CharacterSetSlotEvent>(e => e.CharacterId == data.character!.Id, e =>
        {
            slotId = e.GameSlotId;
            CreateUsher();
        });
        Follow<CharacterUnsetSlotEvent>(e => e.CharacterId == data.character!.Id, _ =>
        {
            slotId = "";
            RemoveUsher();
        });
    }

    public override void Deactivate()
    {
        base.Deactivate();
        RemoveUsher();
    }

    /// <summary>Who is in no lane has a page of his own.</summary>
    public override void OnNavigate()
    {
        if (slotId.Length > 0) OpenLane(slotId);
        else if (Hero is { } hero) Screens.OpenCharacterDetailPopup(hero, null);
    }

    private void Follow<TMessage>(Func<TMessage, bool> isMeant, Action<TMessage> action) => Listen<TMessage>(message =>
    {
        if (Owner.IsAchieved || !isMeant(message)) return false;
        action(message);
        return true;
    });

    private void Refresh()
    {
        value = Hero?.Level ?? 0;
        // Nobody waits for a hero who may never come.
        if (Hero == null || value >= data.level)
        {
            Owner.Achieve();
            RemoveUsher();
        }
        InvokePropertyChanged();
    }

    private void CreateUsher()
    {
        if (slotId.Length == 0 || canvas == null || canvas.GameSlot.Id != slotId) return;
        int place = canvas.GameSlot.CharacterIds.ToList().IndexOf(data.character!.Id);
        if (place >= 0) ProjectManager.I.StartRoutine(Point(place < Buttons.Length ? Buttons[place] : Buttons[0]));
    }

    private IEnumerator<Wait?> Point(TrackerType button)
    {
        if (guide == null)
        {
            guide = Screens.OpenGuideOverlay();
            guide.Order = canvas!.Order + 1;
        }
        yield return null;
        if (guide != null && UIGuideOverlayTracker.GetTracker(button) is { } tracker) guide.SetUsher(tracker.Rect);
    }

    private void RemoveUsher()
    {
        if (guide is { Exists: true })
        {
            guide.Unset();
            guide.OnExitClick();
        }
        guide = null;
    }
}
