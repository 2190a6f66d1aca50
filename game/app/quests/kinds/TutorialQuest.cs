namespace Stellan.Alpha;

/// <summary>Waits for a moment in play and is done with it for good. It counts and pays nothing.</summary>
public abstract class AbstractTutorialQuestAsset : AbstractQuestAsset
{
    public override QuestCategory Category => QuestCategory.Independent;

    public override QuestType Type => QuestType.Achievement;

    public override int Max => 0;

    public override bool HasReward => false;
}

/// <summary>Opens something: whatever asks for this quest is closed until its condition was met once.</summary>
public sealed class UnlockTutorialQuestAsset : AbstractTutorialQuestAsset
{
    /// <summary>What has to come true once.</summary>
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
