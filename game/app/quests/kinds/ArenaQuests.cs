namespace Stellan.Alpha;

/// <summary>Quest: begin battles in the arena.</summary>
public sealed class ArenaEnterQuestAsset : AbstractCountQuestAsset
{
    public override AbstractQuest GetScript() => new ArenaEnterQuest(this);
}

public sealed class ArenaEnterQuest(ArenaEnterQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => Count<ArenaSessionEnterEvent>(static _ => 1);
}

/// <summary>Quest: win battles in the arena.</summary>
public sealed class ArenaVictoryQuestAsset : AbstractCountQuestAsset
{
    public override AbstractQuest GetScript() => new ArenaVictoryQuest(this);
}

public sealed class ArenaVictoryQuest(ArenaVictoryQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => Count<ArenaSessionVictoryEvent>(static _ => 1);
}

/// <summary>Quest: reach a tier of the arena, once per season.</summary>
public sealed class ArenaTierQuestAsset : AbstractQuestAsset
{
    /// <summary>The tier.</summary>
    [Authored(Required = true)] public ArenaTier tier;

    public override QuestCategory Category => QuestCategory.Arena;

    public override QuestType Type => QuestType.Achievement;

    public override int Max => 1;

    public override bool HasReward => true;

    public override AbstractQuest GetScript() => new ArenaTierQuest(this);
}

public sealed class ArenaTierQuest(ArenaTierQuestAsset asset) : AbstractQuest(asset)
{
    /// <summary>Id of the tier.</summary>
    public string arenaTierId => asset.tier.ID;

    public long minScore => asset.tier.scoreMin;

    public Sprite? background => asset.tier.background;

    public Sprite? icon => asset.tier.icon;

    public string nameKey => asset.tier.nameKey;

    protected override void OnInitialize()
    {
        // All players have the lowest tier, so it only counts from the first victory on.
        if (minScore > 0) Test();
        Listen<ArenaSessionVictoryEvent>(_ => Test());
    }

    protected override void OnReset() => Test();

    private bool Test()
    {
        if (IsComplete || ProjectManager.I.Arena.SeasonScore < minScore) return false;
        Measure(1);
        return true;
    }
}
