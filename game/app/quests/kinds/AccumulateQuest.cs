namespace Stellan.Alpha;

/// <summary>An achievement that never ends: each reward raises the goal.</summary>
public abstract class AbstractAccumulateQuestAsset : AbstractQuestAsset
{
    /// <summary>Which list shows it.</summary>
    [Authored] public QuestCategory category;

    public override QuestCategory Category => category;

    public override QuestType Type => QuestType.Achievement;

    public override bool HasReward => true;

    /// <summary>How far the next goal lies above the one before.</summary>
    public abstract int Increment { get; }
}

/// <summary>An endless achievement that counts how much was done.</summary>
public abstract class AbstractMaxAccumulateQuestAsset : AbstractAccumulateQuestAsset
{
    /// <summary>The first goal, and how far each next one lies above it.</summary>
    [Authored(Min = 1)] public int initMax, incrementMax;

    public override int Max => initMax;

    public override int Increment => incrementMax;
}

/// <summary>An endless achievement that counts summons.</summary>
public abstract class AbstractCountAccumulateQuestAsset : AbstractAccumulateQuestAsset
{
    /// <summary>The first goal, and how far each next one lies above it.</summary>
    [Authored(Min = 1)] public int initCount, incrementCount;

    public override int Max => initCount;

    public override int Increment => incrementCount;
}

/// <summary>Pays once for every goal that the value has passed. The value is never lowered.</summary>
public abstract class AbstractAccumulateQuest(AbstractAccumulateQuestAsset asset) : AbstractQuest(asset)
{
    private readonly int increment = Math.Max(1, asset.Increment);

    public override int MaxValue => Saturate(Goal);

    public override int CompleteEstimate => CurrentValue < Goal ? 0 : (int)((CurrentValue - Goal) / increment) + 1;

    public override int SettleCount => Math.Max(1, CompleteEstimate);

    /// <summary>Some quests outgrow what can be counted; then the goal is never reached again.</summary>
    private long Goal => asset.Max + (long)increment * CompleteCount;

    protected override bool IsGoalReached() => CurrentValue >= Goal;

    protected override void OnComplete(int count) => IsAchieved = IsGoalReached();
}
