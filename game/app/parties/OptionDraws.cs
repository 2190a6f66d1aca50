namespace Stellan.Beta;

/// <summary>What an item's new options are likely to bring its wearer.</summary>
internal static class OptionDraws
{
    /// <summary>The old ones are gone then: nobody is sent into a draw that goes wrong more often.</summary>
    private const double Likely = 0.7;

    /// <summary>About so many points of the hero's battle score by the next draw. Null where it can't be paid, or better ones aren't likely.</summary>
    public static int? FindGain(Character hero, Item item)
    {
        if (hero.Grade < item.Definition.gradeForSubOptions || !ItemOptionChangeTools.CanOptionChange(item)) return null;
        var (factory, calculator) = (ItemFactory.Instance, (FablewickPlayerCharacterSpecCalculator)CharacterFactory.Instance.playerCharacterSpecCalculator);
        var places = item.OptionData.Data.Take(ItemOptionChangeTools.OptionCount(item));
        ItemOption[] kept = [.. places.Where(static p => p.isFaved).Select(p => Array.Find(factory.availableOptions, o => o.Id == p.id)).OfType<ItemOption>()];
        int bare = calculator.GetBattleScore(hero, item, kept);
        double sum = factory.AvailableOptionWeights.Sum(), better = 0, gain = 0;
        // Options hardly change what others are worth: each is looked at by itself.
        var single = factory.availableOptions.Select((o, i) => (Points: calculator.GetBattleScore(hero, item, [.. kept, o]) - bare, Chance: factory.AvailableOptionWeights[i] / sum)).ToList();
        Draw(ItemOptionChangeTools.ChangeableOptionCount(item), bare - hero.BattleScore, 1);
        return better < Likely ? null : (int)gain;

        void Draw(int left, int change, double chance)
        {
            if (left > 0)
            {
                foreach (var (points, part) in single) Draw(left - 1, change + points, chance * part);
                return;
            }
            gain += chance * change;
            if (change > 0) better += chance;
        }
    }
}
