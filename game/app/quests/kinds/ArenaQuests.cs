namespace Stellan.Alpha;

/// <summary>Arena battles begun.</summary>
public sealed class ArenaEnterQuestAsset : AbstractCountQuestAsset
{
    public override AbstractQuest GetScript() => new ArenaEnterQuest(this);
}

public sealed class ArenaEnterQuest(ArenaEnterQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => Count<ArenaSessionEnterEvent>(static _ => 1);
}

/// <summary>Arena battles won.</summary>
public sealed class ArenaVictoryQuestAsset : AbstractCountQuestAsset
{
    public override AbstractQuest GetScript() => new ArenaVictoryQuest(this);
}

public sealed class ArenaVictoryQuest(ArenaVictoryQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => Count<ArenaSessionVictoryEvent>(static _ => 1);
}

/// <summary>A tier of the arena, reached once a season.</summary>
public sealed class ArenaTierQuestAsset : AbstractQuestAsset
{
    /// <summary>The tier that has to be reached.</summary>
    [Authored(Required = true)] public ArenaTier tier;

    public override QuestCategory Category => QuestCategory.Arena;

    public override QuestType Type => QuestType.Achievement;

    public override int Max => 1;

    public override bool HasReward => true;

    public override AbstractQuest GetScript() => new ArenaTierQuest(this);
}

public sealed class ArenaTierQuest(ArenaTierQuestAsset asset) : AbstractQuest(asset)
{
    /// <summary>The tier's own id.</summary>
    public string arenaTierId => asset.tier.ID;

    public long minScore => asset.tier.scoreMin;

    public Sprite? background => asset.tier.background;

    public Sprite? icon => asset.tier.icon;

    public string nameKey => asset.tier.nameKey;

    protected override void OnInitialize()
    {
        // Everyone has the lowest tier: it counts from the first victory on.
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
