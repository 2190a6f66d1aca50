namespace Stellan.Alpha;

/// <summary>An achievement that never ends, because its goal rises with each reward.</summary>
public abstract class AbstractAccumulateQuestAsset : AbstractQuestAsset
{
    /// <summary>The list that shows the quest.</summary>
    [Authored] public QuestCategory category;

    public override QuestCategory Category => category;

    public override QuestType Type => QuestType.Achievement;

    public override bool HasReward => true;

    /// <summary>Difference between two goals.</summary>
    public abstract int Increment { get; }
}

/// <summary>An endless achievement with a first goal and a fixed increase.</summary>
public abstract class AbstractMaxAccumulateQuestAsset : AbstractAccumulateQuestAsset
{
    /// <summary>The first goal, and the difference between two goals.</summary>
    [Authored(Min = 1)] public int initMax, incrementMax;

    public override int Max => initMax;

    public override int Increment => incrementMax;
}

/// <summary>An endless achievement that counts summons.</summary>
public abstract class AbstractCountAccumulateQuestAsset : AbstractAccumulateQuestAsset
{
    /// <summary>The first goal, and the difference between two goals.</summary>
    [Authored(Min = 1)] public int initCount, incrementCount;

    public override int Max => initCount;

    public override int Increment => incrementCount;
}

/// <summary>
/// Pays a reward for each goal that the value has reached. The value is only reduced after the highest goal that can be counted: then it
/// and the goals begin anew.
/// </summary>
public abstract class AbstractAccumulateQuest(AbstractAccumulateQuestAsset asset) : AbstractQuest(asset)
{
    private readonly int increment = Math.Max(1, asset.Increment);

    public override int MaxValue => asset.Max + increment * (CompleteCount % GoalCount);

    public override int CompleteEstimate => CurrentValue < MaxValue ? 0 : (CurrentValue - MaxValue) / increment + 1;

    public override int SettleCount => Math.Max(1, CompleteEstimate);

    public override bool IsTooLate => !IsAchieved && (long)CurrentValue + CountLeft() < MaxValue;

    public override string TooLateKey => "Quests.NoneLeft";

    /// <summary>Number of goals that can be counted.</summary>
    private int GoalCount => (int.MaxValue - asset.Max) / increment + 1;

    /// <summary>Returns by how much the value can still rise.</summary>
    protected virtual int CountLeft() => int.MaxValue;

    protected override void OnComplete(int count)
    {
        if (CompleteCount % GoalCount == 0) CurrentValue = 0;
        IsAchieved = IsGoalReached();
    }
}
