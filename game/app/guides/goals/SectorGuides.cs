namespace Stellan.Beta;

/// <summary>A task in one of the places on the map.</summary>
public abstract class AbstractSectorGuideData : AbstractGuideData
{
    /// <summary>The place on the map.</summary>
    [Authored] public SectorType sectorType;

    /// <summary>The place's stage, as the map knows it.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    public sealed override bool IsOutOfKeys =>
        gameStage.GetLevel(GameStageFactory.Instance.Instances[gameStage.Id].LevelIndex) is var level && !level.EnoughEnteringFee() && !TrialEntrance.HasAdvertKey(level);

    /// <summary>What was fought there today, before the goal came: its keys are spent, and new ones come tomorrow.</summary>
    internal int CountToday(bool alsoLost)
    {
        var place = GameStageFactory.Instance.Instances[gameStage.Id];
        return ProjectManager.GameStageModule.CountWonToday(place) + (alsoLost ? ProjectManager.GameStageModule.CountLostToday(place) : 0);
    }

    /// <summary>Shows a place on the map and opens it.</summary>
    internal static void Open(SectorType place, bool isTowerOwn = true)
    {
        SettingHub.I.UI.OpenWorldWindow(0);
        UIWorldWindow.I?.MoveToSector(place);
        if (isTowerOwn && place == SectorType.Tower) SettingHub.I.UI.OpenTowerDisplay();
        else SettingHub.I.UI.OpenSectorDisplay(place);
    }
}

/// <summary>Fights in a place, won or lost.</summary>
public sealed class SectorTryGuideData : AbstractSectorGuideData
{
    /// <summary>How many battles have to be fought there.</summary>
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

/// <summary>Wins in a place.</summary>
public sealed class SectorClearGuideData : AbstractSectorGuideData
{
    /// <summary>How many battles have to be won there.</summary>
    [Authored(Min = 1)] public int count;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new SectorClearGuide(this, instance);
}

public sealed class SectorClearGuide(SectorClearGuideData data, GuideAssetInstance owner) : AbstractCountingGuide(owner, data.count)
{
    public override void OnNavigate() => AbstractSectorGuideData.Open(data.sectorType);

    protected override int Done => data.CountToday(false);

    protected override void Watch() => Count<GameStageClearCountAddedEvent>(e => e.GameStageId == data.gameStage.Id ? e.Amount : null);
}

/// <summary>Wins a level of a place, now or before.</summary>
public sealed class SectorLevelGuideData : AbstractSectorGuideData
{
    /// <summary>The level that has to be won, from 0.</summary>
    [Authored(Min = 0)] public int level;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new SectorLevelGuide(this, instance);
}

public sealed class SectorLevelGuide(SectorLevelGuideData data, GuideAssetInstance owner) : AbstractStateGuide(owner)
{
    public override void OnNavigate() => AbstractSectorGuideData.Open(data.sectorType, isTowerOwn: false);

    protected override void Watch() => CheckAfter<GameStageSaveDataChangedEvent>(e => e.GameStageId == data.gameStage.Id);

    protected override bool IsMet() => data.gameStage.GetLevel(data.level).IsLevelCleared();
}
