namespace Stellan.Beta;

/// <summary>
/// Echoes are what further copies of a hero turn into. They raise the hero and the hero's items. Echoes that aren't needed for that become
/// the currency that pays for all heroes' grades.
/// </summary>
internal static class Echoes
{
    /// <summary>
    /// Returns the currency and the amount as which new echoes are given. If they are exchanged, spare echoes that the player already has
    /// are exchanged, too.
    /// </summary>
    public static (Currency Currency, int Amount) Exchange(Character hero, Currency echoes, int amount)
    {
        var (currency, total) = Foresee(hero, echoes, amount);
        if (currency != echoes) echoes.AddAmount(amount - total);
        return (currency, total);
    }

    /// <summary>
    /// Returns what a further copy of that grade would turn into, without changing anything; null if the player doesn't have the hero.
    /// </summary>
    public static (Currency Currency, int Amount)? Foresee(CharacterDefinition definition, int grade) =>
        CharacterFactory.Instance.Instances.TryGetValue(definition.Id, out var hero) && definition.CurrencyEquivalent is { } echoes
            ? Foresee(hero, CurrencyFactory.Instance.Instances[echoes.Id], CharacterGradeUpTools.GetSalvageAmount(hero, grade)) : null;

    private static (Currency Currency, int Amount) Foresee(Character hero, Currency echoes, int amount)
    {
        int spare = echoes.Amount - CountNeeded(hero);
        return spare < 0 || !CharacterGradeUpTools.GetStaticUpgradeCurrency(hero, out var essence) ? (echoes, amount) : (essence, amount + spare);
    }

    /// <summary>
    /// Returns the number of echoes for all remaining grades of the hero and of the hero's own items. The first hero's grades come with the
    /// story and need none.
    /// </summary>
    private static int CountNeeded(Character hero)
    {
        int own = hero.Id == SettingHub.I.Character.defaultCharacter?.Id ? 0 : CharacterGradeTable.Instance.SumContextualPromotionCosts(hero.Definition, hero.Grade);
        return own + hero.Definition.items.Where(i => i.owner == hero.Definition)
            .Sum(static i => ItemGradeTable.Instance.SumContextualPromotionCosts01(ItemFactory.Instance.Instances.GetValueOrDefault(i.Id)?.Grade ?? 0, i));
    }
}
