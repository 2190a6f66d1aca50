namespace Stellan.Beta;

/// <summary>Estimates what new options of an item would bring its wearer.</summary>
internal static class OptionDraws
{
    /// <summary>Lowest probability of better options at which new ones are recommended, because the old options are lost.</summary>
    private const double Likely = 0.7;

    /// <summary>
    /// Returns how many points the hero's battle score gains with at least every second draw. Rare great draws promise nothing. Null if the
    /// player can't pay for new options, or if better ones aren't likely.
    /// </summary>
    public static int? FindGain(Character hero, Item item)
    {
        if (hero.Grade < item.Definition.gradeForSubOptions || !ItemOptionChangeTools.CanOptionChange(item)) return null;
        var (factory, calculator) = (ItemFactory.Instance, (FablewickPlayerCharacterSpecCalculator)CharacterFactory.Instance.playerCharacterSpecCalculator);
        var places = item.OptionData.Data.Take(ItemOptionChangeTools.OptionCount(item));
        ItemOption[] kept = [.. places.Where(static p => p.isFaved).Select(p => Array.Find(factory.availableOptions, o => o.Id == p.id)).OfType<ItemOption>()];
        int bare = calculator.GetBattleScore(hero, item, kept);
        double sum = factory.AvailableOptionWeights.Sum();
        // Options hardly change what others are worth, so that each is rated by itself.
        var single = factory.availableOptions.Select((o, i) => (Points: calculator.GetBattleScore(hero, item, [.. kept, o]) - bare, Chance: factory.AvailableOptionWeights[i] / sum)).ToList();
        var draws = new Dictionary<int, double> { [bare - hero.BattleScore] = 1 };
        for (int i = 0; i < ItemOptionChangeTools.ChangeableOptionCount(item); i++)
            draws = draws.SelectMany(d => single.Select(o => (Gain: d.Key + o.Points, Chance: d.Value * o.Chance)))
                .GroupBy(static d => d.Gain, static d => d.Chance).ToDictionary(static d => d.Key, static d => d.Sum());
        if (draws.Where(static d => d.Key > 0).Sum(static d => d.Value) < Likely) return null;
        double left = 0.5;
        return draws.OrderByDescending(static d => d.Key).First(d => (left -= d.Value) <= 0).Key;
    }
}
