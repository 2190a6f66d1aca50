namespace Stellan.Beta;

/// <summary>
/// Shows the player's amounts of the currencies that an upgrade costs. Shows none for an object that the player doesn't have, because it
/// can't be upgraded.
/// </summary>
public abstract class UpgradeCurrencySetter<TContext, TInstance> : HolderContextSetter<TContext>
    where TContext : InstanceContext<TContext, TInstance> where TInstance : class, IIdentifiable
{
    /// <summary>The holders, and the methods that find their currencies. A holder is null if the template leaves it out.</summary>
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
    /// <summary>The holder for the currency of the character's element.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    protected override (CurrencyContextHolder?, CurrencyFinder<Character>)[] Prices => [(currencyContextHolder, CharacterElementLevelUpTools.GetElementLevelUpCurrency)];
}

public sealed class CharacterLimitCurrencySetter : UpgradeCurrencySetter<CharacterContext, Character>
{
    /// <summary>The holder for the currency of the character's race.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    protected override (CurrencyContextHolder?, CurrencyFinder<Character>)[] Prices => [(currencyContextHolder, CharacterLimitLevelUpTools.GetLimitLevelUpCurrency)];
}

public sealed class CharacterSkillCurrencySetter : UpgradeCurrencySetter<CharacterSkillContext, Character>
{
    /// <summary>The holder for the currency of the character's job.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    protected override (CurrencyContextHolder?, CurrencyFinder<Character>)[] Prices => [(currencyContextHolder, CharacterSkillLevelUpTools.GetSkillLevelUpCurrency)];
}

public sealed class CharacterGradeCurrencySetter : UpgradeCurrencySetter<CharacterContext, Character>
{
    /// <summary>The holder for the character's own currency.</summary>
    [Authored] public CurrencyContextHolder? contextualCurrencyContextHolder;

    /// <summary>The holder for the currency that all grade upgrades cost.</summary>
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
    /// <summary>The holder for the item's own currency.</summary>
    [Authored] public CurrencyContextHolder? contextualCurrency00ContextHolder;

    /// <summary>The holder for the currency of the character to whom the item belongs.</summary>
    [Authored] public CurrencyContextHolder? contextualCurrency01ContextHolder;

    /// <summary>The holder for the currency that all grade upgrades cost.</summary>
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
    /// <summary>The holder for the currency of the item's category.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    protected override (CurrencyContextHolder?, CurrencyFinder<Item>)[] Prices => [(currencyContextHolder, ItemLevelUpTools.GetCategoryLevelUpCurrency)];
}

public sealed class ItemLimitCurrenciesSetter : UpgradeCurrencySetter<ItemContext, Item>
{
    /// <summary>The holder for the currency of the item's category.</summary>
    [Authored] public CurrencyContextHolder? categoryCurrencyContextHolder;

    /// <summary>The holder for the currency that all limit upgrades cost.</summary>
    [Authored] public CurrencyContextHolder? staticCurrencyContextHolder;

    protected override (CurrencyContextHolder?, CurrencyFinder<Item>)[] Prices =>
    [
        (categoryCurrencyContextHolder, ItemLimitLevelUpTools.GetCategoryLimitLevelUpCurrency),
        (staticCurrencyContextHolder, ItemLimitLevelUpTools.GetStaticLimitLevelUpCurrency),
    ];
}

public sealed class ItemOptionCurrencySetter : UpgradeCurrencySetter<ItemContext, Item>
{
    /// <summary>The holder for the currency that new bonuses cost.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    protected override bool HidesWithoutContext => true;

    protected override (CurrencyContextHolder?, CurrencyFinder<Item>)[] Prices => [(currencyContextHolder, ItemOptionChangeTools.GetOptionChangeCurrency)];
}
