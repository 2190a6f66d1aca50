namespace Stellan.Beta;

/// <summary>Wins new levels of a land.</summary>
public sealed class GameStageClearGuideData : AbstractGuideData, ILandGoal
{
    /// <summary>The land whose victories count.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    /// <summary>How many new levels have to be won.</summary>
    [Authored(Min = 1)] public int count;

    /// <summary>The panel leads to the lane on another land.</summary>
    [Authored] public bool useNavToSlot;

    /// <summary>The land whose lane the goal's button opens.</summary>
    [Authored] public GameStageDefinition? slotStage;

    GameStageDefinition ILandGoal.Land => gameStage;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new GameStageClearGuide(this, instance);
}

public sealed class GameStageClearGuide(GameStageClearGuideData data, GuideAssetInstance owner) : AbstractCountingGuide(owner, data.count)
{
    public override void OnNavigate()
    {
        var land = data.useNavToSlot && data.slotStage != null ? data.slotStage : data.gameStage;
        if (GameStageFactory.Instance.Instances[land.Id].IsUnlocked) OpenLaneOn(land);
        else UIMessageOverlay.ShowRefusal(land.UnlockConditionKey);
    }

    protected override void Watch()
    {
        // Behind the last level there are no new ones left to win.
        int last = data.gameStage.LevelLimit;
        Count<GameStageLevelClearedChangedEvent>(e => e.GameStageId != data.gameStage.Id ? null : e.GameStageLevelCleared >= last ? data.count : 1);
        if (data.gameStage.GetLevel(last).IsLevelCleared()) Owner.Achieve();
    }
}

/// <summary>A goal that asks for victories in a land.</summary>
public interface ILandGoal
{
    GameStageDefinition Land { get; }
}

/// <summary>A goal that lies on the way through a land: the panel shows how far the player has come.</summary>
public interface ILandLevelGoal : ILandGoal
{
    /// <summary>From 0.</summary>
    int Level { get; }
}

/// <summary>Wins a level of a land, now or before.</summary>
public sealed class GameStageLevelClearGuideData : AbstractGuideData, ILandLevelGoal
{
    /// <summary>The land that has to be fought through.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    /// <summary>The level that has to be won, from 0.</summary>
    [Authored(Min = 0)] public int level;

    /// <summary>Text key: what opens the land.</summary>
    [Authored(Required = true), TextKey] public string navErrorKey = "";

    /// <summary>Nobody wins it in a few evenings.</summary>
    [Authored] public bool lastsForWeeks;

    GameStageDefinition ILandGoal.Land => gameStage;

    int ILandLevelGoal.Level => level;

    /// <summary>Only expeditions need keys.</summary>
    public override bool IsOutOfKeys => gameStage == SettingHub.I.roguelike.stage && !ProjectManager.I.Roguelike.HasKey;

    public override bool IsSpent => lastsForWeeks || IsOutOfKeys;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new GameStageLevelClearGuide(this, instance);
}

public sealed class GameStageLevelClearGuide(GameStageLevelClearGuideData data, GuideAssetInstance owner) : AbstractStateGuide(owner)
{
    public override void OnNavigate()
    {
        if (GameStageFactory.Instance.Instances[data.gameStage.Id].IsUnlocked) OpenLaneOn(data.gameStage);
        else UIMessageOverlay.ShowRefusal(data.navErrorKey);
    }

    protected override void Watch() => CheckAfter<GameStageLevelClearedChangedEvent>(e => e.GameStageId == data.gameStage.Id);

    protected override bool IsMet() => data.gameStage.GetLevel(data.level).IsLevelCleared();
}

/// <summary>Has been in a world.</summary>
public sealed class DimensionEnterGuideData : AbstractGuideData
{
    /// <summary>The world that has to be visited, by its number on the map.</summary>
    [Authored(Min = 0)] public int dimensionIndex;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new DimensionEnterGuide(this, instance);
}

public sealed class DimensionEnterGuide(DimensionEnterGuideData data, GuideAssetInstance owner) : AbstractStateGuide(owner)
{
    /// <summary>Behind the overseer's bridge.</summary>
    private const int FarLands = 1;

    public override bool HasNavigation => data.dimensionIndex == FarLands;

    public override void OnNavigate()
    {
        if (!HasNavigation) return;
        OpenWorld()?.MoveToOverseer();
        GuideUsher.ShowPortal(() => Owner is { IsActive: true, IsAchieved: false });
    }

    protected override void Watch() => Listen<GameStageDimensionChangeComplete>(e =>
    {
        if (e.dimensionIndex != data.dimensionIndex) return false;
        Owner.Achieve();
        return true;
    });

    protected override bool IsMet() => ProjectManager.I.GameStage.GetDimensionState(data.dimensionIndex);
}

/// <summary>Defeats foes, in all lanes.</summary>
public sealed class MonsterKillCountGuideData : AbstractGuideData
{
    /// <summary>How many foes have to fall.</summary>
    [Authored(Min = 1)] public int count;

    /// <summary>All lanes are at it, wherever they fight.</summary>
    public override bool IsSpent => true;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new MonsterKillCountGuide(this, instance);
}

public sealed class MonsterKillCountGuide(MonsterKillCountGuideData data, GuideAssetInstance owner) : AbstractCountingGuide(owner, data.count)
{
    private bool _isDue;

    public override bool HasNavigation => false;

    protected override void Watch() => Count<PlayerCharacterKillEvent>(static _ => 1);

    /// <summary>Foes fall in every frame, also once there are enough: once a second is enough for the bar and for what is saved.</summary>
    protected override void Note()
    {
        if (progress == Max)
        {
            base.Note();
        }
        else if (!_isDue)
        {
            _isDue = true;
            ProjectManager.I.StartRoutine(NoteSoon());
        }
    }

    private IEnumerator<Wait?> NoteSoon()
    {
        yield return Wait.Seconds(1);
        _isDue = false;
        if (Owner.IsActive) base.Note();
    }
}
