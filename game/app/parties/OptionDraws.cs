namespace Stellan.Beta;

/// <summary>What an item's new options are likely to bring its wearer.</summary>
internal static class OptionDraws
{
    /// <summary>The old ones are gone then: nobody is sent into a draw that goes wrong more often.</summary>
    private const double Likely = 0.7;

    /// <summary>At least so many points of the hero's battle score by every other draw: a rare great one makes no promise. Null where it can't be paid, or better ones aren't likely.</summary>
    public static int? FindGain(Character hero, Item item)
    {
        if (hero.Grade < item.Definition.gradeForSubOptions || !ItemOptionChangeTools.CanOptionChange(item)) return null;
        var (factory, calculator) = (ItemFactory.Instance, (FablewickPlayerCharacterSpecCalculator)CharacterFactory.Instance.playerCharacterSpecCalculator);
        var places = item.OptionData.Data.Take(ItemOptionChangeTools.OptionCount(item));
        ItemOption[] kept = [.. places.Where(static p => p.isFaved).Select(p => Array.Find(factory.availableOptions, o => o.Id == p.id)).OfType<ItemOption>()];
        int bare = calculator.GetBattleScore(hero, item, kept);
        double sum = factory.AvailableOptionWeights.Sum();
        // Options hardly change what others are worth: each is looked at by itself.
        var single = factory.availableOptions.Select((o, i) => (Points: calculator.GetBattleScore(hero, item, [.. kept, o]) - bare, Chance: factory.AvailableOptionWeights[i] / sum)).ToList();
        var draws = new Dictionary<int, double> { [bare - hero.BattleScore] = 1 };
        for (int i = 0; i < ItemOptionChangeTools.ChangeableOptionCount(item); i++)
            draws = draws.SelectMany(d => single.Select(o => (Gain: d.Key + o.Points, Chance: d.Value * o.Chance))).GroupBy(static d => d.Gain, static d => d.Chance).ToDictionary(static d => d.Key, static d => d.Sum());
        if (draws.Where(static d => d.Key > 0).Sum(static d => d.Value) < Likely) return null;
        double left = 0.5;
        return draws.OrderByDescending(static d => d.Key).First(d => (left -= d.Value) <= 0).Key;
    }
}
