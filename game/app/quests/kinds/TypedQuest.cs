namespace Stellan.Alpha;

/// <summary>A quest with one goal. Its type decides what comes after the reward.</summary>
public abstract class AbstractTypedQuestAsset : AbstractQuestAsset
{
    /// <summary>Which list shows it.</summary>
    [Authored] public QuestCategory category;

    /// <summary>What comes after the reward.</summary>
    [Authored] public QuestType type;

    public override QuestCategory Category => category;

    public override QuestType Type => type;

    public override bool HasReward => true;
}

/// <summary>A quest with one goal, which is a number.</summary>
public abstract class AbstractCountQuestAsset : AbstractTypedQuestAsset
{
    /// <summary>The number at which it pays.</summary>
    [Authored(Min = 1)] public int max;

    public override int Max => max;
}

/// <summary>Daily quests and achievements end with their reward. Repeating ones pay for each full goal and keep the rest.</summary>
public abstract class AbstractTypedQuest(AbstractQuestAsset asset) : AbstractQuest(asset)
{
    public override int SettleCount => Type == QuestType.Repeat ? Math.Max(1, CompleteEstimate) : 1;

    protected override void OnComplete(int count)
    {
        if (Type != QuestType.Repeat)
        {
            base.OnComplete(count);
            return;
        }
        CurrentValue = (int)Math.Max(0, CurrentValue - (long)MaxValue * count);
        IsAchieved = IsGoalReached();
    }
}
