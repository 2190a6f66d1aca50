/*
 * Builds a text with one "name = value" entry per property of the level, in a fixed order.
 * ToString fills a single StringBuilder through the local function Line, while Join and Rewards
 * first turn lists into one text. Missing assets are written as NONE and missing lists as nothing,
 * so a level that is only partly filled in can be logged too.
 */
using System.Text;

namespace Corvane.Halcyte.FactorySheetTypes;

/// <summary>Text with all values of a level, for the log.</summary>
public sealed partial class GameStageLevel
{
    public override string ToString()
    {
        var text = new StringBuilder();
        Line("StageId", StageId);
        Line("StageLevel", StageLevel);
        Line("StageIdPrev", StageIdPrev);
        Line("StageLevelPrev", StageLevelPrev);
        Line("StageIdNext", StageIdNext);
        Line("StageLevelNext", StageLevelNext);
        Line("RecommendedBattleScore", RecommendedBattleScore);
        Line("Icon", Icon?.Path ?? "NONE");
        // A null entry gives a null id, which Join writes as empty text, so the other entries keep
        // their places.
        Line("Decorators", Join(Decorators?.Select(static d => d?.Id)));
        Line("NameKey", NameKey);
        Line("ProgressNameKey", ProgressNameKey);
        Line("ProgressShortNameKey", ProgressShortNameKey);
        Line("DescKey", DescKey);
        Line("UnlockConditionKey", UnlockConditionKey);
        Line("RecommendationKey", RecommendationKey);
        Line("NotUnlockedMessageKey", NotUnlockedMessageKey);
        Line("NotClearedMessageKey", NotClearedMessageKey);
        Line("NoPermissionMessageKey", NoPermissionMessageKey);
        Line("ThemePrefab", ThemePrefab?.Name ?? "NONE");
        Line("HasWeatherGameObject", HasWeatherGameObject);
        Line("WeatherGameObjectPrefab", WeatherGameObjectPrefab?.Name ?? "NONE");
        Line("HasWeatherCanvasObject", HasWeatherCanvasObject);
        Line("WeatherCanvasObjectPrefab", WeatherCanvasObjectPrefab?.Name ?? "NONE");
        Line("TimeLimit", TimeLimit);
        Line("PlayerSpeedFactor", PlayerSpeedFactor);
        Line("PlayerDefenceFactor", PlayerDefenceFactor);
        Line("PlayerHealthFactor", PlayerHealthFactor);
        Line("PlayerPowerFactor", PlayerPowerFactor);
        Line("PlayerCritChanceFactor", PlayerCritChanceFactor);
        Line("PlayerCritFactorFactor", PlayerCritFactorFactor);
        Line("Waves", Waves);
        // The label differs from the member: the value written is BossVariantCount.
        Line("BossCount", BossVariantCount);
        Line("RosterLimit", RosterLimit);
        Line("RosterBlackList", Join(RosterBlackList));
        Line("RosterWhiteList", Join(RosterWhiteList));
        Line("HasElement", HasElement);
        Line("Element", Element?.Id ?? "NONE");
        Line("HasModifiers", HasModifiers);
        Line("Modifiers", Join(Modifiers?.Select(static m => m?.Id)));
        Line("enteringFee", enteringFee);
        // The reward lines print the stored definitions and not the results of methods such as
        // GetKillRewards, so logging pings no filter listeners and shows none of their changes.
        Line("killRewards", Rewards(killRewards));
        Line("victoryRewardsOnFirst", Rewards(victoryRewardsOnFirst));
        Line("victoryRewardsOnRetry", Rewards(victoryRewardsOnRetry));
        Line("defeatRewards", Rewards(defeatRewards));
        Line("offlineRewards", Rewards(offlineRewards));
        Line("TrackVictory", TrackVictory);
        Line("TrackDefeat", TrackDefeat);
        return text.ToString();

        // Captures the builder above. The invariant culture keeps decimal points the same on each
        // machine, and a null value leaves the text after the equals sign empty.
        void Line(string name, object? value) => text.AppendLine(CultureInfo.InvariantCulture, $"{name} = {value}");
        // A null list gives empty text; a null entry leaves a gap, so "a", null, "b" becomes
        // "a,,b".
        static string Join(IEnumerable<string?>? parts) => string.Join(",", parts ?? []);
        // The first reward stays on the line of its name, and each further one starts a new line
        // indented by a tab.
        static string Rewards(RewardDefinition[]? rewards) => string.Join("\n\t", rewards ?? []);
    }
}
