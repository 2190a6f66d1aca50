namespace Stellan.Beta;

/// <summary>What the player's gold makes of a party before a fight.</summary>
public static class PartyLevels
{
    /// <summary>The rest of the gold heals in the fight.</summary>
    private const double PartBefore = 0.75;

    /// <summary>Part of the advised score: from there on a fight is close, and gold does more in it.</summary>
    private const double Close = 0.95;

    /// <summary>The party isn't close to what is advised, but new levels bring it there.</summary>
    public static bool BringNear(GameStageLevel level, Character[] party)
    {
        double near = level.RecommendedBattleScore * Close;
        return PartyWorth.ScoreAt(level, party) < near && GetScore(level, party) >= near;
    }

    /// <summary>What the party is worth there once the gold is spent on levels.</summary>
    public static int GetScore(GameStageLevel level, Character[] party) =>
        GetScoreFor(CharacterLevelUpTools.GetLevelUpCurrency(null, out var gold) ? (long)(gold.Amount * PartBefore) : 0, level, party);

    /// <summary>The cheapest level comes first: that keeps them together.</summary>
    private static int GetScoreFor(long gold, GameStageLevel level, Character[] party)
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
