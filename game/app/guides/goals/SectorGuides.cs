namespace Stellan.Beta;

/// <summary>Details of a task at one of the places on the map.</summary>
public abstract class AbstractSectorGuideData : AbstractGuideData
{
    /// <summary>The place on the map.</summary>
    [Authored] public SectorType sectorType;

    /// <summary>The place's stage.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    public sealed override bool IsOutOfKeys =>
        gameStage.GetLevel(GameStageFactory.Instance.Instances[gameStage.Id].LevelIndex) is var level && !level.EnoughEnteringFee() && !TrialEntrance.HasAdvertKey(level);

    /// <summary>
    /// Returns the number of battles there today before the task began. They count, because their keys are used up until tomorrow.
    /// </summary>
    internal int CountToday(bool alsoLost)
    {
        var place = GameStageFactory.Instance.Instances[gameStage.Id];
        return ProjectManager.GameStageModule.CountWonToday(place) + (alsoLost ? ProjectManager.GameStageModule.CountLostToday(place) : 0);
    }

    /// <summary>Moves the map to a place and opens it, at the highest level if none is given.</summary>
    internal static void Open(SectorType place, bool isTowerOwn = true, int? level = null)
    {
        SettingHub.I.UI.OpenWorldWindow(0);
        UIWorldWindow.I?.MoveToSector(place);
        if (isTowerOwn && place == SectorType.Tower) SettingHub.I.UI.OpenTowerDisplay();
        else SettingHub.I.UI.OpenSectorDisplay(place, level);
    }
}

/// <summary>Task: fight at a place, whether or not the battles are won.</summary>
public sealed class SectorTryGuideData : AbstractSectorGuideData
{
    /// <summary>Number of battles.</summary>
    [Authored(Min = 1)] public int count;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new SectorTryGuide(this, instance);
}

public sealed class SectorTryGuide(SectorTryGuideData data, GuideAssetInstance owner) : AbstractCountingGuide(owner, data.count)
{
    public override void OnNavigate() => AbstractSectorGuideData.Open(data.sectorType);

    protected override int Done => data.CountToday(true);

    protected override void Watch()
    {
        Count<GameStageClearCountAddedEvent>(e => e.GameStageId == data.gameStage.Id ? e.Amount : null);
        Count<GameStageDefeatCountAddedEvent>(e => e.GameStageId == data.gameStage.Id ? e.Amount : null);
    }
}

/// <summary>Task: win battles at a place.</summary>
public sealed class SectorClearGuideData : AbstractSectorGuideData
{
    /// <summary>Number of victories.</summary>
    [Authored(Min = 1)] public int count;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new SectorClearGuide(this, instance);
}

public sealed class SectorClearGuide(SectorClearGuideData data, GuideAssetInstance owner) : AbstractCountingGuide(owner, data.count)
{
    public override void OnNavigate() => AbstractSectorGuideData.Open(data.sectorType);

    protected override int Done => data.CountToday(false);

    protected override void Watch() => Count<GameStageClearCountAddedEvent>(e => e.GameStageId == data.gameStage.Id ? e.Amount : null);
}

/// <summary>Task: win a certain level of a place. A former victory counts, too.</summary>
public sealed class SectorLevelGuideData : AbstractSectorGuideData
{
    /// <summary>Index of the level.</summary>
    [Authored(Min = 0)] public int level;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new SectorLevelGuide(this, instance);
}

public sealed class SectorLevelGuide(SectorLevelGuideData data, GuideAssetInstance owner) : AbstractStateGuide(owner)
{
    public override void OnNavigate() => AbstractSectorGuideData.Open(data.sectorType, isTowerOwn: false);

    protected override void Watch() => CheckAfter<GameStageSaveDataChangedEvent>(e => e.GameStageId == data.gameStage.Id);

    protected override bool IsMet() => data.gameStage.GetLevel(data.level).IsLevelCleared();
}
