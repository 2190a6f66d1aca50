namespace Stellan.Beta;

/// <summary>Task: win new levels of a land.</summary>
public sealed class GameStageClearGuideData : AbstractGuideData, ILandGoal
{
    /// <summary>The land whose victories count.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    /// <summary>Number of new levels.</summary>
    [Authored(Min = 1)] public int count;

    /// <summary>Whether the panel leads to the lane in <see cref="slotStage"/> instead.</summary>
    [Authored] public bool useNavToSlot;

    /// <summary>The land whose lane the panel opens.</summary>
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
        // After the last level, there are no new levels left to win.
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

/// <summary>A goal that asks for a certain level of a land. The panel shows how far the player has come.</summary>
public interface ILandLevelGoal : ILandGoal
{
    /// <summary>Index of the level.</summary>
    int Level { get; }
}

/// <summary>Task: win a certain level of a land. A former victory counts, too.</summary>
public sealed class GameStageLevelClearGuideData : AbstractGuideData, ILandLevelGoal
{
    /// <summary>The land.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    /// <summary>Index of the level.</summary>
    [Authored(Min = 0)] public int level;

    /// <summary>Text key of how to unlock the land.</summary>
    [Authored(Required = true), TextKey] public string navErrorKey = "";

    /// <summary>Whether the task takes weeks.</summary>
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

/// <summary>Task: enter a world.</summary>
public sealed class DimensionEnterGuideData : AbstractGuideData
{
    /// <summary>Number of the world on the map.</summary>
    [Authored(Min = 0)] public int dimensionIndex;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new DimensionEnterGuide(this, instance);
}

public sealed class DimensionEnterGuide(DimensionEnterGuideData data, GuideAssetInstance owner) : AbstractStateGuide(owner)
{
    /// <summary>Number of the world behind the overseer's bridge.</summary>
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

/// <summary>Task: defeat foes, in any lane.</summary>
public sealed class MonsterKillCountGuideData : AbstractGuideData
{
    /// <summary>Number of foes.</summary>
    [Authored(Min = 1)] public int count;

    /// <summary>Always true, because all lanes do this by themselves.</summary>
    public override bool IsSpent => true;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new MonsterKillCountGuide(this, instance);
}

public sealed class MonsterKillCountGuide(MonsterKillCountGuideData data, GuideAssetInstance owner) : AbstractCountingGuide(owner, data.count)
{
    private bool _isDue;

    public override bool HasNavigation => false;

    protected override void Watch() => Count<PlayerCharacterKillEvent>(static _ => 1);

    /// <summary>
    /// Saves and shows the progress at most once per second, because foes fall in every frame, even after the task has been met.
    /// </summary>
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
