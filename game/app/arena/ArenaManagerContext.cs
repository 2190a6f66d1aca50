/*
 * Turns the arena module's season data into named values that views can bind to. Each value is
 * computed from the module, its settings or its tier when it is read, so nothing is cached here.
 * The module's change callback and two messages trigger the refresh.
 */
namespace Stellan.DataBind;

/// <summary>The player's season in the arena: score, rank, tier and the next tier.</summary>
public sealed class ArenaManagerContext() : AbstractManagerContext<ArenaManagerContext, ProjectManager.ArenaModule>(Table)
{
    /// <summary>
    /// Missing data has fallbacks: a season without dates spans all time, and a missing tier gives
    /// an empty name and zero scores. The missing score stops at 0: with a next tier from 1200, a
    /// score of 1150 gives 50 and 1250 gives 0.
    /// </summary>
    private static readonly ContextTable<ArenaManagerContext> Table = new()
    {
        Values =
        {
            { "SeasonName", static c => Localization.Get(c.Module.Settings.seasonNameFormatKey, c.Module.SeasonIndex) },
            { "SeasonStartDateTime", static c => c.Module.Settings.seasonLeaderboard.StartDateTime ?? DateTime.MinValue },
            { "SeasonEndDateTime", static c => c.Module.Settings.seasonLeaderboard.EndDateTime ?? DateTime.MaxValue },
            { "HasAlert", static c => c.Module.HasAlert },
            { "Score", static c => c.Module.SeasonScore },
            { "Rank", static c => c.Rank },
            { "VictoryCount", static c => c.Module.SeasonVictoryCount },
            { "DefeatCount", static c => c.Module.SeasonDefeatCount },
            { "VictoryRatio", static c => c.VictoryRatio },
            { "IsMaxTier", static c => c.Next == null },
            { "TierIcon", static c => c.Tier?.icon },
            { "TierBackground", static c => c.Tier?.background },
            { "TierNameKey", static c => c.Tier?.nameKey ?? "" },
            { "TierMinScore", static c => c.Tier?.scoreMin ?? 0 },
            { "TierMaxScore", static c => c.Tier?.scoreMax ?? 0 },
            { "NextTierIcon", static c => c.Next?.icon },
            { "NextTierBackground", static c => c.Next?.background },
            { "NextTierNameKey", static c => c.Next?.nameKey },
            { "NextTierMissingScore", static c => c.Next is { } next ? Math.Max(0, next.scoreMin - c.Module.SeasonScore) : 0 },
        },
    };

    private ArenaTier? Tier => Module.GetMyTier();

    /// <summary>
    /// Null when there is no current tier, no next one, or when the next tier is the current one
    /// itself. The top tier therefore isn't shown as its own successor.
    /// </summary>
    private ArenaTier? Next => Tier?.GetNextTier() is { } next && next != Tier ? next : null;

    /// <summary>The player's place in the season's ranking; 0 if there is none yet.</summary>
    private long Rank =>
        Module.Settings.seasonLeaderboard.InternalMyRecords is { Count: > 0 } records && long.TryParse(records[0].Rank, CultureInfo.InvariantCulture, out long rank) ? rank : 0;

    /// <summary>Percentage of the season's sessions that were won.</summary>
    private int VictoryRatio =>
        Module.SeasonVictoryCount + Module.SeasonDefeatCount is > 0 and var battles ? (int)MathF.Round(Module.SeasonVictoryCount / (float)battles * 100) : 0;

    protected override void Follow(ProjectManager.ArenaModule module, Action refresh)
    {
        module.onPropertyChanged += refresh;
        // The season name is localized text, so it has to be read again although the module hasn't
        // changed.
        Listen<LanguageChanged>(_ => Renew());
        Listen<TitleDataLoaded>(_ => Renew());

        // Wraps the refresh because the listeners need a handler that returns a bool.
        bool Renew()
        {
            refresh();
            return true;
        }
    }
}
