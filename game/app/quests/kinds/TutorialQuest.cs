namespace Stellan.Alpha;

/// <summary>Waits for a moment in the game and is then completed for good. Doesn't count anything and has no reward.</summary>
public abstract class AbstractTutorialQuestAsset : AbstractQuestAsset
{
    public override QuestCategory Category => QuestCategory.Independent;

    public override QuestType Type => QuestType.Achievement;

    public override int Max => 0;

    public override bool HasReward => false;
}

/// <summary>Keeps everything that requires this quest locked until a condition has been met once.</summary>
public sealed class UnlockTutorialQuestAsset : AbstractTutorialQuestAsset
{
    /// <summary>The condition.</summary>
    [Authored] public AbstractQuestConditionData condition = new AccountLevelQuestConditionData();

    public override AbstractQuest GetScript() => new UnlockTutorialQuest(this);
}

public sealed class UnlockTutorialQuest(UnlockTutorialQuestAsset asset) : AbstractQuest(asset)
{
    public AbstractQuestCondition Condition { get; } = asset.condition.GetScript();

    protected override void OnInitialize()
    {
        if (IsComplete) return;
        Condition.onValidate += Finish;
        Condition.Initialize();
    }

    protected override void OnDeinitialize()
    {
        Condition.Deinitialize();
        Condition.onValidate -= Finish;
    }

    private void Finish()
    {
        Achieve();
        Complete();
    }
}
