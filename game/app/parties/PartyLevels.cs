namespace Stellan.Beta;

/// <summary>Calculates how much stronger the player's gold can make a party before a fight.</summary>
public static class PartyLevels
{
    /// <summary>Part of the gold that is spent before the fight. The rest heals heroes during the fight.</summary>
    private const double PartBefore = 0.75;

    /// <summary>
    /// Part of the recommended score from which on a fight is close, and gold helps more during the fight than before it.
    /// </summary>
    private const double Close = 0.95;

    /// <summary>Returns whether the party isn't close to the recommended score, but new levels would bring it there.</summary>
    public static bool BringNear(GameStageLevel level, Character[] party)
    {
        double near = level.RecommendedBattleScore * Close;
        return PartyWorth.ScoreAt(level, party) < near && GetScore(level, party) >= near;
    }

    /// <summary>Returns the party's score at the level after the gold has been spent on new levels.</summary>
    public static int GetScore(GameStageLevel level, Character[] party) =>
        GetScoreFor(CharacterLevelUpTools.GetLevelUpCurrency(null, out var gold) ? (long)(gold.Amount * PartBefore) : 0, level, party);

    /// <summary>
    /// Returns the score after the given gold has been spent. The cheapest level is bought first, which keeps the heroes' levels together.
    /// </summary>
    public static int GetScoreFor(long gold, GameStageLevel? level, Character[] party)
    {
        var table = CharacterLevelTable.Instance;
        var levels = party.ToDictionary(static hero => hero, static hero => hero.Level);
        while (party.Where(hero => !table.IsLevelMost(levels[hero], hero.LimitLevel)).MinBy(hero => table.GetPromotionCost(levels[hero])) is { } next)
        {
            gold -= table.GetPromotionCost(levels[next]);
            if (gold < 0) break;
            levels[next]++;
        }
        return PartyWorth.At(level).ScoreOf(party, hero => HeroProspects.GetScoreAfter(hero, levels[hero] - hero.Level));
    }
}
