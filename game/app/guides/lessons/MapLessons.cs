namespace Stellan.Beta;

// Places on the world map.

/// <summary>Leads to a place on the map.</summary>
public abstract class AbstractMapTutorialGuideData : AbstractClosedTutorialGuideData
{
    /// <summary>The place's stage, as the map knows it.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;
}

/// <summary>Leads to a place on the map, where a level is to be won.</summary>
public abstract class AbstractMapLevelTutorialGuideData : AbstractMapTutorialGuideData
{
    /// <summary>The level that has to be won, from 0.</summary>
    [Authored(Min = 0)] public int level;

    internal bool IsLevelCleared => gameStage.GetLevel(level).IsLevelCleared();

    internal LessonFight Fight => LessonFight.At(gameStage, level);
}

/// <summary>The way to a place on the map.</summary>
/// <param name="data">What it says.</param>
/// <param name="owner">The goal.</param>
/// <param name="node">What is touched on the map.</param>
/// <param name="seek">Brings it into view.</param>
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

    /// <summary>What lies behind the place is open.</summary>
    protected virtual bool IsInside => false;

    /// <summary>Opens what lies behind the place.</summary>
    protected abstract void OpenPlace();

    private bool IsAtTrial => FindOpen<UITrialDetailDisplay>()?.StageLevel.StageId == data.gameStage.Id;

    /// <summary>The place was touched.</summary>
    protected virtual void OnPlace() => Arrive();

    /// <summary>The lesson's way ends here: a restart doesn't show it again.</summary>
    protected void Arrive()
    {
        Progress = IsThere;
        Say(data.closing, AfterClosing);
    }

    protected virtual void AfterClosing() { }

    /// <summary>The first fight there is the goal.</summary>
    protected void AchieveAtFight() => Listen<GameSlotPlayStartedEvent>(e =>
    {
        if (e.GameStageLevel?.StageId != data.gameStage.Id) return false;
        Owner.Achieve();
        return true;
    });

    /// <summary>Looks again whenever something about the place has changed.</summary>
    protected void AchieveWhen(Func<bool> isMet) => Listen<GameStageSaveDataChangedEvent>(e =>
    {
        if (e.GameStageId != data.gameStage.Id) return false;
        if (isMet()) Owner.Achieve();
        return true;
    });
}

/// <summary>The way to one of the four places that have several levels.</summary>
/// <param name="data">What it says.</param>
/// <param name="owner">The goal.</param>
/// <param name="node">What is touched on the map.</param>
/// <param name="place">What lies behind it.</param>
/// <param name="half">The half of it that is meant, where there are two.</param>
public abstract class AbstractSectorTutorialGuide(AbstractMapTutorialGuideData data, GuideAssetInstance owner, TrackerType node, SectorType place, SectorType half) : AbstractMapTutorialGuide(data, owner, node, world => world.MoveToSector(place))
{
    protected override bool IsInside => FindOpen<UISectorDisplay>()?.SectorType is { } shown && (shown == place || shown == half);

    protected bool IsInHalf => FindOpen<UISectorDisplay>()?.SectorType == half;

    protected override void OpenPlace() => Screens.OpenSectorDisplay(half);
}

/// <summary>Wins on the bridge to the far lands.</summary>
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

/// <summary>Drives off what sits on the map.</summary>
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
            // Also to somebody who has taken the reward meanwhile.
            Screens.OpenDialogueOverlay(data.closing, null, null);
            return true;
        });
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

/// <summary>Wins in the hall.</summary>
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

/// <summary>Wins in the hall's deeper half.</summary>
public sealed class Hall2TutorialGuideData : AbstractMapLevelTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new Hall2TutorialGuide(this, instance);
}

public sealed class Hall2TutorialGuide(Hall2TutorialGuideData data, GuideAssetInstance owner) : AbstractSectorTutorialGuide(data, owner, TrackerType.WorldHall, SectorType.Hall, SectorType.HallNightmare)
{
    protected override void Watch() => AchieveWhen(() => data.IsLevelCleared);

    protected override void OnPlace() => Point(TrackerType.SectorHall2Tab, Arrive, isBehind: () => IsInHalf);
}

/// <summary>Fights in the sanctum.</summary>
public sealed class SanctumTutorialGuideData : AbstractMapTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new SanctumTutorialGuide(this, instance);
}

public sealed class SanctumTutorialGuide(SanctumTutorialGuideData data, GuideAssetInstance owner) : AbstractSectorTutorialGuide(data, owner, TrackerType.WorldSanctum, SectorType.Sanctum, SectorType.Sanctum)
{
    protected override void Watch() => AchieveAtFight();

    /// <summary>The place opens at the next level.</summary>
    protected override LessonFight FindFight() => LessonFight.At(data.gameStage, GameStageFactory.Instance.Instances[data.gameStage.Id].LevelIndex);

    protected override void AfterClosing() => Point(TrackerType.SectorChallenge, isBehind: IsOpen<UITrialDetailDisplay>, next: () => TrialDetailAutoFill());
}

/// <summary>Wins in the sanctum's deeper half.</summary>
public sealed class Sanctum2TutorialGuideData : AbstractMapLevelTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new Sanctum2TutorialGuide(this, instance);
}

public sealed class Sanctum2TutorialGuide(Sanctum2TutorialGuideData data, GuideAssetInstance owner) : AbstractSectorTutorialGuide(data, owner, TrackerType.WorldSanctum, SectorType.Sanctum, SectorType.SanctumNightmare)
{
    protected override void Watch() => AchieveWhen(() => data.IsLevelCleared);

    protected override void OnPlace() => Point(TrackerType.SectorSanctum2Tab, Arrive, isBehind: () => IsInHalf);
}

/// <summary>Fights in the mine.</summary>
public sealed class MineTutorialGuideData : AbstractMapTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new MineTutorialGuide(this, instance);
}

public sealed class MineTutorialGuide(MineTutorialGuideData data, GuideAssetInstance owner) : AbstractSectorTutorialGuide(data, owner, TrackerType.WorldMine, SectorType.Mine, SectorType.Mine)
{
    protected override void Watch() => AchieveAtFight();
}

/// <summary>Fights in the tower.</summary>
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
