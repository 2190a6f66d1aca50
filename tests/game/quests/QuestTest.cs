using Tests.Start;

namespace Tests.Quests;

/// <summary>Base of tests with the player's quests, in the whole game.</summary>
public abstract class QuestTest : GameTest
{
    protected static StellanManager.QuestModule Quests => StellanManager.I.Quest;

    protected static int Gems => CurrencyFactory.Instance.Instances["Gem"].Amount;

    /// <summary>Returns the sum of these quests' rewards, as content files define them.</summary>
    protected static int Rewards(params string[] ids) => ids.Sum(static id => Quests[id].Core.RewardAmount);

    /// <summary>Begins an additional quest that isn't in the content, with gems as its reward.</summary>
    protected static Quest Begin(AbstractQuestAsset asset, int reward = 10)
    {
        asset.Id = "Test";
        (asset.rewardDefinition, asset.rewardAmount) = (CurrencyFactory.Instance.Definitions["Gem"], reward);
        var quest = new Quest(asset);
        quest.Initialize(Quests.Count);
        return quest;
    }

    protected static void Tell<T>(T message, int times = 1)
    {
        for (int i = 0; i < times; i++) PingSystem.Ping(null, message);
    }
}
