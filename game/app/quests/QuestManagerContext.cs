/*
 * Gives views the flags of the quest module by name and turns their actions into calls of its
 * CompleteQuests. No flag is computed here: the module updates them in its Refresh and then
 * invokes onPropertyChanged, to which Follow attaches the refresh of this context. The module
 * binds the context to itself in its Initialize.
 */
namespace Stellan.DataBind;

/// <summary>Provides which lists contain quests with waiting rewards, and the actions that take all rewards of a list.</summary>
public sealed class QuestManagerContext() : AbstractManagerContext<QuestManagerContext, StellanManager.QuestModule>(Table)
{
    /// <summary>
    /// The Normal category holds three lists, which are told apart by type. The other categories
    /// are each taken as a whole, whatever the type of their quests.
    /// </summary>
    private static readonly ContextTable<QuestManagerContext> Table = new()
    {
        Values =
        {
            { "HasDailyAchieved", static c => c.Module.HasDailyAchieved },
            { "HasRepeatAchieved", static c => c.Module.HasRepeatAchieved },
            { "HasAchievementAchieved", static c => c.Module.HasAchievementAchieved },
            { "HasAchieved", static c => c.Module.HasAchieved },
            { "HasEventAchieved", static c => c.Module.HasEventAchieved },
            { "HasArenaAchieved", static c => c.Module.HasArenaAchieved },
            { "HasRoguelikeAchieved", static c => c.Module.HasRoguelikeAchieved },
            { "HasSpecialAchieved", static c => c.Module.HasSpecialAchieved },
        },
        Actions =
        {
            { "CompleteDailyQuests", static c => c.Module.CompleteQuests(QuestCategory.Normal, QuestType.Daily) },
            { "CompleteRepeatQuests", static c => c.Module.CompleteQuests(QuestCategory.Normal, QuestType.Repeat) },
            { "CompleteAchievementQuests", static c => c.Module.CompleteQuests(QuestCategory.Normal, QuestType.Achievement) },
            { "CompleteEventQuests", static c => c.Module.CompleteQuests(QuestCategory.Event) },
            { "CompleteArenaQuests", static c => c.Module.CompleteQuests(QuestCategory.Arena) },
            { "CompleteRoguelikeQuests", static c => c.Module.CompleteQuests(QuestCategory.Roguelike) },
            { "CompleteSpecialQuests", static c => c.Module.CompleteQuests(QuestCategory.Special) },
        },
    };

    /// <summary>
    /// The module invokes this delegate after setting its flags, so the refresh reads values from
    /// one and the same pass.
    /// </summary>
    protected override void Follow(StellanManager.QuestModule module, Action refresh) => module.onPropertyChanged += refresh;
}
