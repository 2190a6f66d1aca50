namespace Stellan.Beta;

/// <summary>What is left of a hero who was called again raises him and his items. What they will never need becomes what pays for all heroes' grades.</summary>
internal static class Echoes
{
    /// <summary>What so many more of his echoes are given as. Spare ones that the player holds are taken and go with them.</summary>
    public static (Currency Currency, int Amount) Exchange(Character hero, Currency echoes, int amount)
    {
        var (currency, total) = Foresee(hero, echoes, amount);
        if (currency != echoes) echoes.AddAmount(amount - total);
        return (currency, total);
    }

    /// <summary>What a second one of that grade would become, without a change; null for a hero whom the player doesn't have.</summary>
    public static (Currency Currency, int Amount)? Foresee(CharacterDefinition definition, int grade) =>
        CharacterFactory.Instance.Instances.TryGetValue(definition.Id, out var hero) && definition.CurrencyEquivalent is { } echoes
            ? Foresee(hero, CurrencyFactory.Instance.Instances[echoes.Id], CharacterGradeUpTools.GetSalvageAmount(hero, grade)) : null;

    private static (Currency Currency, int Amount) Foresee(Character hero, Currency echoes, int amount)
    {
        int spare = echoes.Amount - CountNeeded(hero);
        return spare < 0 || !CharacterGradeUpTools.GetStaticUpgradeCurrency(hero, out var essence) ? (echoes, amount) : (essence, amount + spare);
    }

    /// <summary>For all grades that he and his own items can still reach. The first hero's come with the story.</summary>
    private static int CountNeeded(Character hero)
    {
        int own = hero.Id == SettingHub.I.Character.defaultCharacter?.Id ? 0 : CharacterGradeTable.Instance.SumContextualPromotionCosts(hero.Definition, hero.Grade);
        return own + hero.Definition.items.Where(i => i.owner == hero.Definition)
            .Sum(static i => ItemGradeTable.Instance.SumContextualPromotionCosts01(ItemFactory.Instance.Instances.GetValueOrDefault(i.Id)?.Grade ?? 0, i));
    }
}
