namespace Wendmoor.Fablewick;

/// <summary>
/// Heroes who stand aside and would outdo one who fights, if they got the gold and sigils that the player has. The rare ones
/// come late and begin at level 1: nobody would think of them beside a party of level 100.
/// </summary>
public static class HeroProspects
{
    /// <summary>Gold comes with every foe.</summary>
    private const double SecondsKept = 3;

    /// <summary>For less nobody would change a party.</summary>
    private const float LeastGain = 1.05f;

    private static readonly Dictionary<string, Character> Rivals = [];

    private static double _keptUntil;

    static HeroProspects() => World.Resetting += Forget;

    public static int Count => Find().Count;

    /// <summary>Whom the hero would outdo; null for whoever fights, is stationed or is better left as he is.</summary>
    public static Character? FindRival(Character hero) => Find().GetValueOrDefault(hero.Id);

    /// <summary>What he would be worth with all that there is.</summary>
    public static int GetScoreWithin(Character hero, long gold, long sigils)
    {
        var trained = CharacterSnapshot.Dummy;
        trained.Import(hero);
        while (!CharacterLevelUpTools.IsLevelMax(trained))
        {
            if (!CharacterLevelUpTools.IsLevelMost(trained))
            {
                if ((gold -= CharacterLevelUpTools.GetLevelUpCost(trained)) < 0) break;
                trained.Level++;
            }
            else if (!CharacterLimitLevelUpTools.IsLimitLevelMost(trained) && (sigils -= CharacterLimitLevelUpTools.GetLimitLevelUpCost(trained)) >= 0) trained.LimitLevel++;
            else break;
        }
        return CharacterFactory.Instance.playerCharacterSpecCalculator.GetBattleScore(trained);
    }

    private static void Forget()
    {
        Rivals.Clear();
        _keptUntil = 0;
    }

    private static Dictionary<string, Character> Find()
    {
        if (Clock.RealSeconds < _keptUntil) return Rivals;
        Rivals.Clear();
        _keptUntil = Clock.RealSeconds + SecondsKept;
        var heroes = CharacterFactory.Instance.Instances.Values;
        if (!ProjectManager.I.UI.IsLimitLevelUpUnlocked || heroes.Where(static h => h.HasSlot).MinBy(static h => h.BattleScore) is not { } weakest) return Rivals;
        foreach (var hero in heroes)
        {
            // Who is no rarer never gets far ahead.
            if (hero.HasSlot || hero.HasNode || hero.Tier!.level <= weakest.Tier!.level || !CharacterLevelUpTools.GetLevelUpCurrency(hero, out var gold) || !CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(hero, out var sigils)) continue;
            if (GetScoreWithin(hero, gold.Amount, sigils.Amount) > weakest.BattleScore * LeastGain) Rivals[hero.Id] = weakest;
        }
        return Rivals;
    }
}
