namespace Stellan.Beta;

/// <summary>
/// Shows what the player has of the currencies that an upgrade takes. Whatever the player doesn't have can't be upgraded
/// and shows none.
/// </summary>
public abstract class UpgradeCurrencySetter<TContext, TInstance> : HolderContextSetter<TContext>
    where TContext : InstanceContext<TContext, TInstance> where TInstance : class, IIdentifiable
{
    /// <summary>Each holder with what it gets; some templates leave holders out.</summary>
    protected abstract (CurrencyContextHolder? Holder, CurrencyFinder<TInstance> Find)[] Prices { get; }

    protected override bool Set(TContext context)
    {
        foreach (var (holder, find) in Prices)
            if (context.Instance is { } instance && find(instance, out var currency)) holder?.SetContext(currency);
        return true;
    }

    protected override void Clear()
    {
        foreach (var (holder, _) in Prices) holder?.RemoveContext();
    }
}

public sealed class CharacterElementCurrencySetter : UpgradeCurrencySetter<CharacterContext, Character>
{
    /// <summary>Gets the currency of the character's element.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    protected override (CurrencyContextHolder?, CurrencyFinder<Character>)[] Prices => [(currencyContextHolder, CharacterElementLevelUpTools.GetElementLevelUpCurrency)];
}

public sealed class CharacterLimitCurrencySetter : UpgradeCurrencySetter<CharacterContext, Character>
{
    /// <summary>Gets the currency of the character's people.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    protected override (CurrencyContextHolder?, CurrencyFinder<Character>)[] Prices => [(currencyContextHolder, CharacterLimitLevelUpTools.GetLimitLevelUpCurrency)];
}

public sealed class CharacterSkillCurrencySetter : UpgradeCurrencySetter<CharacterSkillContext, Character>
{
    /// <summary>Gets the currency of the character's job.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    protected override (CurrencyContextHolder?, CurrencyFinder<Character>)[] Prices => [(currencyContextHolder, CharacterSkillLevelUpTools.GetSkillLevelUpCurrency)];
}

public sealed class CharacterGradeCurrencySetter : UpgradeCurrencySetter<CharacterContext, Character>
{
    /// <summary>Gets the character's own currency.</summary>
    [Authored] public CurrencyContextHolder? contextualCurrencyContextHolder;

    /// <summary>Gets the currency that all grades take.</summary>
    [Authored] public CurrencyContextHolder? staticCurrencyContextHolder;

    protected override bool HidesWithoutContext => true;

    protected override (CurrencyContextHolder?, CurrencyFinder<Character>)[] Prices =>
    [
        (contextualCurrencyContextHolder, CharacterGradeUpTools.GetContextualUpgradeCurrency),
        (staticCurrencyContextHolder, CharacterGradeUpTools.GetStaticUpgradeCurrency),
    ];
}

public sealed class ItemGradeCurrenciesSetter : UpgradeCurrencySetter<ItemContext, Item>
{
    /// <summary>Gets the item's own currency.</summary>
    [Authored] public CurrencyContextHolder? contextualCurrency00ContextHolder;

    /// <summary>Shows what the item's owner pays with to everything below it.</summary>
    [Authored] public CurrencyContextHolder? contextualCurrency01ContextHolder;

    /// <summary>Gets the currency that all grades take.</summary>
    [Authored] public CurrencyContextHolder? staticCurrencyContextHolder;

    protected override bool HidesWithoutContext => true;

    protected override (CurrencyContextHolder?, CurrencyFinder<Item>)[] Prices =>
    [
        (contextualCurrency00ContextHolder, ItemGradeUpTools.GetContextualUpgradeCurrency00),
        (contextualCurrency01ContextHolder, ItemGradeUpTools.GetContextualUpgradeCurrency01),
        (staticCurrencyContextHolder, ItemGradeUpTools.GetStaticUpgradeCurrency),
    ];
}

public sealed class ItemLevelCurrencySetter : UpgradeCurrencySetter<ItemContext, Item>
{
    /// <summary>Gets the parts that the item's kind takes.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    protected override (CurrencyContextHolder?, CurrencyFinder<Item>)[] Prices => [(currencyContextHolder, ItemLevelUpTools.GetCategoryLevelUpCurrency)];
}

public sealed class ItemLimitCurrenciesSetter : UpgradeCurrencySetter<ItemContext, Item>
{
    /// <summary>Gets the currency of the item's kind.</summary>
    [Authored] public CurrencyContextHolder? categoryCurrencyContextHolder;

    /// <summary>Gets the currency that all limits take.</summary>
    [Authored] public CurrencyContextHolder? staticCurrencyContextHolder;

    protected override (CurrencyContextHolder?, CurrencyFinder<Item>)[] Prices =>
    [
        (categoryCurrencyContextHolder, ItemLimitLevelUpTools.GetCategoryLimitLevelUpCurrency),
        (staticCurrencyContextHolder, ItemLimitLevelUpTools.GetStaticLimitLevelUpCurrency),
    ];
}

public sealed class ItemOptionCurrencySetter : UpgradeCurrencySetter<ItemContext, Item>
{
    /// <summary>Gets the currency that new bonuses take.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    protected override bool HidesWithoutContext => true;

    protected override (CurrencyContextHolder?, CurrencyFinder<Item>)[] Prices => [(currencyContextHolder, ItemOptionChangeTools.GetOptionChangeCurrency)];
}
