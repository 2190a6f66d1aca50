namespace Stellan.Alpha;

/// <summary>A quest with a single goal. Its type determines what happens after the reward.</summary>
public abstract class AbstractTypedQuestAsset : AbstractQuestAsset
{
    /// <summary>The list that shows the quest.</summary>
    [Authored] public QuestCategory category;

    /// <summary>What happens after the reward.</summary>
    [Authored] public QuestType type;

    public override QuestCategory Category => category;

    public override QuestType Type => type;

    public override bool HasReward => true;
}

/// <summary>A quest whose goal is a number.</summary>
public abstract class AbstractCountQuestAsset : AbstractTypedQuestAsset
{
    /// <summary>The number.</summary>
    [Authored(Min = 1)] public int max;

    public override int Max => max;
}

/// <summary>
/// Progress on a quest with a single goal. Daily quests and achievements end with their reward. Repeating quests pay a reward each time the
/// goal is reached, and keep the remaining value.
/// </summary>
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
