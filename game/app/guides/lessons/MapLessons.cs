namespace Stellan.Beta;

// Places on the world map.

/// <summary>Details of a lesson that leads to a place on the map.</summary>
public abstract class AbstractMapTutorialGuideData : AbstractClosedTutorialGuideData
{
    /// <summary>The place's stage.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;
}

/// <summary>Details of a lesson that leads to a place on the map, where a level has to be won.</summary>
public abstract class AbstractMapLevelTutorialGuideData : AbstractMapTutorialGuideData
{
    /// <summary>Index of the level.</summary>
    [Authored(Min = 0)] public int level;

    internal bool IsLevelCleared => gameStage.GetLevel(level).IsLevelCleared();

    internal LessonFight Fight => LessonFight.At(gameStage, level);
}

/// <summary>Leads the player to a place on the map.</summary>
/// <param name="data">The details of the lesson.</param>
/// <param name="owner">The goal.</param>
/// <param name="node">The place on the map at which the hand points.</param>
/// <param name="seek">Brings the place into view.</param>
public abstract class AbstractMapTutorialGuide(AbstractMapTutorialGuideData data, GuideAssetInstance owner, TrackerType node, Action<UIWorldWindow> seek) : AbstractKeptTutorialGuide(data, owner)
{
    public override bool HasNavigation => true;

    public override void OnNavigate()
    {
        if (OpenWorld() is not { } world) return;
        seek(world);
        OpenPlace();
    }

    protected override void FirstStep() => EnterFromMap(node, OnPlace, seek, () => IsInside || IsAtTrial);

    /// <summary>Whether the place's screen is open.</summary>
    protected virtual bool IsInside => false;

    /// <summary>Opens the place's screen.</summary>
    protected abstract void OpenPlace();

    private bool IsAtTrial => FindOpen<UITrialDetailDisplay>()?.StageLevel.StageId == data.gameStage.Id;

    /// <summary>Called when the player has pressed the place.</summary>
    protected virtual void OnPlace() => Arrive();

    /// <summary>Ends the lesson's way and saves that, so that it isn't shown again after a restart.</summary>
    protected void Arrive()
    {
        Progress = IsThere;
        Say(data.closing, AfterClosing);
    }

    protected virtual void AfterClosing() { }

    /// <summary>The goal is met when the first fight there begins.</summary>
    protected void AchieveAtFight() => Listen<GameSlotPlayStartedEvent>(e =>
    {
        if (e.GameStageLevel?.StageId != data.gameStage.Id) return false;
        Owner.Achieve();
        return true;
    });

    /// <summary>Checks the condition whenever the place's stage has changed.</summary>
    protected void AchieveWhen(Func<bool> isMet) => Listen<GameStageSaveDataChangedEvent>(e =>
    {
        if (e.GameStageId != data.gameStage.Id) return false;
        if (isMet()) Owner.Achieve();
        return true;
    });
}

/// <summary>Leads the player to one of the four places that have several levels.</summary>
/// <param name="data">The details of the lesson.</param>
/// <param name="owner">The goal.</param>
/// <param name="node">The place on the map at which the hand points.</param>
/// <param name="place">The place's screen.</param>
/// <param name="half">The part of the place to which the lesson leads, if there are two.</param>
public abstract class AbstractSectorTutorialGuide(AbstractMapTutorialGuideData data, GuideAssetInstance owner, TrackerType node, SectorType place, SectorType half)
    : AbstractMapTutorialGuide(data, owner, node, world => world.MoveToSector(place))
{
    protected override bool IsInside => FindOpen<UISectorDisplay>()?.SectorType is { } shown && (shown == place || shown == half);

    protected bool IsInHalf => FindOpen<UISectorDisplay>()?.SectorType == half;

    protected override void OpenPlace() => Screens.OpenSectorDisplay(half);
}

/// <summary>Lesson: win on the bridge to the far lands.</summary>
public sealed class OverseerTutorialGuideData : AbstractMapLevelTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new OverseerTutorialGuide(this, instance);
}

public sealed class OverseerTutorialGuide(OverseerTutorialGuideData data, GuideAssetInstance owner)
    : AbstractMapTutorialGuide(data, owner, TrackerType.WorldOverseer, static world => world.MoveToOverseer())
{
    protected override bool IsMet() => data.IsLevelCleared;

    protected override void Watch() => Listen<GameStageLevelClearedChangedEvent>(e =>
    {
        if (e.GameStageId != data.gameStage.Id || !IsMet()) return false;
        Owner.Achieve();
        return true;
    });

    protected override void OpenPlace() { }
}

/// <summary>Lesson: repel an invasion on the map.</summary>
public sealed class InvasionTutorialGuideData : AbstractMapLevelTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new InvasionTutorialGuide(this, instance);
}

public sealed class InvasionTutorialGuide(InvasionTutorialGuideData data, GuideAssetInstance owner)
    : AbstractMapTutorialGuide(data, owner, TrackerType.WorldInvasion, static world => world.MoveToInvasion())
{
    public override Sprite? Icon { get; } = data.gameStage.GetLevel(data.level).Icon;

    public override void OnInvoke()
    {
        ProjectManager.I.GameStage.ToggleInvasionAlert(false);
        Screens.OpenTrialDetailDisplay(data.gameStage.Id, data.level);
    }

    public override void OnAchieve() => PingSystem.Ping(this, new UIShowRequest(UIShowType.Invasion, false));

    protected override bool IsMet() => data.IsLevelCleared;

    protected override void Watch()
    {
        Listen<GameStageLevelClearedChangedEvent>(e =>
        {
            if (e.GameStageId != data.gameStage.Id || !IsMet()) return false;
            Owner.Achieve();
            return true;
        });
        Listen<UITrialResultPopupRequested>(e =>
        {
            if (!Owner.IsAchieved || !e.isVictory || e.stageId != data.gameStage.Id || e.level != data.level) return false;
            // Also said if the player has already taken the reward.
            Screens.OpenDialogueOverlay(data.closing, null, null);
            return true;
        });
        Listen<UICanvasLaunchFinish>(e => InvasionClearGuide.See(e, data.gameStage));
    }

    protected override void Begin()
    {
        ProjectManager.I.GameStage.ToggleInvasionAlert(true);
        PingSystem.Ping(this, new UIShowRequest(UIShowType.Invasion, true));
        base.Begin();
    }

    protected override LessonFight FindFight() => data.Fight;

    protected override void OpenPlace() => Owner.Invoke();

    protected override void OnPlace() => TrialDetailAutoFill(() => Progress = IsThere);
}

/// <summary>Lesson: win in the hall.</summary>
public sealed class HallTutorialGuideData : AbstractMapLevelTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new HallTutorialGuide(this, instance);
}

public sealed class HallTutorialGuide(HallTutorialGuideData data, GuideAssetInstance owner) : AbstractSectorTutorialGuide(data, owner, TrackerType.WorldHall, SectorType.Hall, SectorType.Hall)
{
    protected override bool IsMet() => data.IsLevelCleared;

    protected override void Watch() => AchieveWhen(IsMet);

    protected override LessonFight FindFight() => data.Fight;

    protected override void AfterClosing() => Point(TrackerType.SectorChallenge, isBehind: IsOpen<UITrialDetailDisplay>, next: () => TrialDetailAutoFill());
}

/// <summary>Lesson: win in the deeper part of the hall.</summary>
public sealed class Hall2TutorialGuideData : AbstractMapLevelTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new Hall2TutorialGuide(this, instance);
}

public sealed class Hall2TutorialGuide(Hall2TutorialGuideData data, GuideAssetInstance owner)
    : AbstractSectorTutorialGuide(data, owner, TrackerType.WorldHall, SectorType.Hall, SectorType.HallNightmare)
{
    protected override void Watch() => AchieveWhen(() => data.IsLevelCleared);

    protected override void OnPlace() => Point(TrackerType.SectorHall2Tab, Arrive, isBehind: () => IsInHalf);
}

/// <summary>Lesson: fight in the sanctum.</summary>
public sealed class SanctumTutorialGuideData : AbstractMapTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new SanctumTutorialGuide(this, instance);
}

public sealed class SanctumTutorialGuide(SanctumTutorialGuideData data, GuideAssetInstance owner)
    : AbstractSectorTutorialGuide(data, owner, TrackerType.WorldSanctum, SectorType.Sanctum, SectorType.Sanctum)
{
    protected override void Watch() => AchieveAtFight();

    /// <summary>Returns the fight at the stage's current level, which the place shows when it opens.</summary>
    protected override LessonFight FindFight() => LessonFight.At(data.gameStage, GameStageFactory.Instance.Instances[data.gameStage.Id].LevelIndex);

    protected override void AfterClosing() => Point(TrackerType.SectorChallenge, isBehind: IsOpen<UITrialDetailDisplay>, next: () => TrialDetailAutoFill());
}

/// <summary>Lesson: win in the deeper part of the sanctum.</summary>
public sealed class Sanctum2TutorialGuideData : AbstractMapLevelTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new Sanctum2TutorialGuide(this, instance);
}

public sealed class Sanctum2TutorialGuide(Sanctum2TutorialGuideData data, GuideAssetInstance owner)
    : AbstractSectorTutorialGuide(data, owner, TrackerType.WorldSanctum, SectorType.Sanctum, SectorType.SanctumNightmare)
{
    protected override void Watch() => AchieveWhen(() => data.IsLevelCleared);

    protected override void OnPlace() => Point(TrackerType.SectorSanctum2Tab, Arrive, isBehind: () => IsInHalf);
}

/// <summary>Lesson: fight in the mine.</summary>
public sealed class MineTutorialGuideData : AbstractMapTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new MineTutorialGuide(this, instance);
}

public sealed class MineTutorialGuide(MineTutorialGuideData data, GuideAssetInstance owner) : AbstractSectorTutorialGuide(data, owner, TrackerType.WorldMine, SectorType.Mine, SectorType.Mine)
{
    protected override void Watch() => AchieveAtFight();
}

/// <summary>Lesson: fight in the tower.</summary>
public sealed class TowerTutorialGuideData : AbstractMapTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new TowerTutorialGuide(this, instance);
}

public sealed class TowerTutorialGuide(TowerTutorialGuideData data, GuideAssetInstance owner)
    : AbstractMapTutorialGuide(data, owner, TrackerType.WorldTower, static world => world.MoveToSector(SectorType.Tower))
{
    protected override void Watch() => AchieveAtFight();

    protected override bool IsInside => IsOpen<UITowerDisplay>();

    protected override void OpenPlace() => Screens.OpenTowerDisplay();
}
