/*
 * Registers checks for quests, stamp cards and the host with ContentRules. The static constructor
 * does it all, so the rules exist only once the runtime has initialized the class. Each check gets
 * an object and a callback, and calls it for each problem, so one quest can yield several
 * messages.
 */
[assembly: ContentSetup(typeof(QuestRules))]

namespace Stellan.Alpha;

/// <summary>Checks quests and stamp cards in the content check: every reward that can be taken must exist.</summary>
internal static class QuestRules
{
    static QuestRules()
    {
        ContentRules.Add<AbstractQuestAsset>(static (quest, tell) =>
        {
            // A quest without a reward passes; one with a reward needs a definition and an amount
            // of at least 1.
            if (quest.HasReward && (quest.rewardDefinition == null || quest.rewardAmount < 1)) tell("It pays nothing");
            if (quest.ClosedKey is { } key) TextRules.TellMissing(key, tell);
            if (!quest.hasAdvertisementReward) return;
            if (quest.advertisementRewardDefinition == null || quest.advertisementRewardAmount < 1) tell("Its advert pays nothing");
            // The advert's reward is offered only after IsComplete, as the State of QuestContext
            // shows.
            if (quest.Type == QuestType.Repeat || quest is AbstractAccumulateQuestAsset) tell("It never ends, so that its advert's reward can't be taken");
        });
        ContentRules.Add<CurrencyValueQuestAsset>(static (quest, tell) =>
        {
            if (quest.type == QuestType.Repeat) tell("It would pay at every look");
        });
        ContentRules.Add<StellanManager>(static (host, tell) =>
        {
            if (!host.independentCollection.questAssets.Contains(host.unlockTrialAutomationQuest)) tell("Nobody has the quest that opens automatic trials");
        });
        ContentRules.Add<StampAsset>(static (card, tell) =>
        {
            if (card.sheets.Length == 0 || Array.Exists(card.sheets, static s => s.rewards.Length == 0)) tell("A card needs sheets, and each of them boxes");
        });
    }
}
