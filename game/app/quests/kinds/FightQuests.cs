namespace Stellan.Alpha;

/// <summary>Quest: defeat foes.</summary>
public sealed class MonsterKillQuestAsset : AbstractCountQuestAsset
{
    public override AbstractQuest GetScript() => new MonsterKillQuest(this);
}

public sealed class MonsterKillQuest(MonsterKillQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountKills();
}

/// <summary>Endless quest: defeat foes.</summary>
public sealed class MonsterKillAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    public override AbstractQuest GetScript() => new MonsterKillAccumulateQuest(this);
}

public sealed class MonsterKillAccumulateQuest(MonsterKillAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountKills();
}

/// <summary>Quest: win battles, in any lane and at any place.</summary>
public sealed class GameStageLevelTotalQuestAsset : AbstractCountQuestAsset
{
    public override AbstractQuest GetScript() => new GameStageLevelTotalQuest(this);
}

public sealed class GameStageLevelTotalQuest(GameStageLevelTotalQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => Count<GameSlotPlayEndedEvent>(static e => Deeds.If(e.IsVictory));
}

/// <summary>Quest: win battles at a place.</summary>
public sealed class SectorClearQuestAsset : AbstractTypedQuestAsset
{
    /// <summary>The type of the place.</summary>
    [Authored] public SectorType sectorType = SectorType.Unknown;

    /// <summary>The stage of the place.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    /// <summary>Number of victories.</summary>
    [Authored(Min = 1)] public int count;

    public override int Max => count;

    public override AbstractQuest GetScript() => new SectorClearQuest(this);
}

public sealed class SectorClearQuest(SectorClearQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => Count<GameStageClearCountAddedEvent>(e => e.GameStageId == asset.gameStage.Id ? e.Amount : -1);
}

/// <summary>Quest: win a level of a stage, once.</summary>
public sealed class GameStageClearQuestAsset : AbstractQuestAsset
{
    /// <summary>The list that shows the quest.</summary>
    [Authored] public QuestCategory category;

    /// <summary>The stage.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    /// <summary>Index of the level.</summary>
    [Authored(Min = 0)] public int level;

    public override QuestCategory Category => category;

    public override QuestType Type => QuestType.Achievement;

    public override int Max => 1;

    public override bool HasReward => true;

    public override AbstractQuest GetScript() => new GameStageClearQuest(this);
}

public sealed class GameStageClearQuest(GameStageClearQuestAsset asset) : AbstractQuest(asset)
{
    protected override void OnInitialize()
    {
        // The level may have been won before the player got the quest.
        Test();
        Listen<GameStageLevelClearedChangedEvent>(e => e.GameStageId == asset.gameStage.Id && Test());
    }

    protected override void OnReset() => Test();

    private bool Test()
    {
        if (IsComplete || !asset.gameStage.GetLevel(asset.level).IsLevelCleared()) return false;
        Measure(1);
        return true;
    }
}
