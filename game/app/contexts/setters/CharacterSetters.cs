using Corvane.Halcyte.FactoryTypes;
using Engine;
using Stellan.DataBind;
using Wendmoor.Fablewick;

namespace Stellan.Beta;

/// <summary>Shows a character's stats.</summary>
public sealed class CharacterSpecsSetter : AbstractChildContextSetter<CharacterContext>
{
    /// <summary>One a stat, in the order of all stats.</summary>
    [Authored] public CharacterSpecContextHolder[] contextHolders = [];

    protected override bool Set(CharacterContext context)
    {
        for (int i = 0; i < contextHolders.Length; i++) contextHolders[i].Context = context.GetSpecContext(i);
        return true;
    }

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows a character's skills.</summary>
public sealed class CharacterSkillsSetter : AbstractChildContextSetter<CharacterContext>
{
    /// <summary>One a skill. Those without one hide.</summary>
    [Authored] public CharacterSkillContextHolder[] contextHolders = [];

    protected override bool Set(CharacterContext context)
    {
        for (int i = 0; i < contextHolders.Length; i++)
        {
            contextHolders[i].Owner.ActiveSelf = i < context.SkillCount;
            if (i < context.SkillCount) contextHolders[i].SetContext(context, i);
        }
        return true;
    }

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows what belongs to a character, whether the player has it or not.</summary>
public sealed class CharacterItemsSetter : AbstractChildContextSetter<CharacterContext>
{
    /// <summary>One an item.</summary>
    [Authored] public ItemContextHolder[] contextHolders = [];

    protected override bool Set(CharacterContext context)
    {
        var items = context.Definition.items;
        for (int i = 0; i < contextHolders.Length; i++)
        {
            if (i >= items.Length) contextHolders[i].RemoveContext();
            else if (ItemFactory.Instance.Instances.TryGetValue(items[i].Id, out var item)) contextHolders[i].SetContext(item);
            else contextHolders[i].SetContext(items[i], 0, 0);
        }
        return true;
    }

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows one currency that an upgrade of a character takes.</summary>
public abstract class CharacterCurrencySetter<TContext> : AbstractChildContextSetter<TContext> where TContext : AbstractContext
{
    /// <summary>Gets the currency.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    protected abstract Currency? Find(TContext context);

    protected override bool Set(TContext context)
    {
        currencyContextHolder?.SetContext(Find(context));
        return true;
    }

    protected override void Clear() => currencyContextHolder?.RemoveContext();
}

public sealed class CharacterElementCurrencySetter : CharacterCurrencySetter<CharacterContext>
{
    protected override Currency? Find(CharacterContext context) =>
        context.Instance != null && CharacterElementLevelUpTools.GetElementLevelUpCurrency(context.Instance, out var currency) ? currency : null;
}

public sealed class CharacterLimitCurrencySetter : CharacterCurrencySetter<CharacterContext>
{
    protected override Currency? Find(CharacterContext context) =>
        context.Instance != null && CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(context.Instance, out var currency) ? currency : null;
}

public sealed class CharacterSkillCurrencySetter : CharacterCurrencySetter<CharacterSkillContext>
{
    protected override Currency? Find(CharacterSkillContext context) =>
        context.Instance != null && CharacterSkillLevelUpTools.GetSkillLevelUpCurrency(context.Instance, out var currency) ? currency : null;
}

/// <summary>Shows the two currencies that a character's grade takes.</summary>
public sealed class CharacterGradeCurrencySetter : AbstractChildContextSetter<CharacterContext>
{
    /// <summary>Gets the character's own.</summary>
    [Authored] public CurrencyContextHolder? contextualCurrencyContextHolder;

    /// <summary>Gets the one that all take.</summary>
    [Authored] public CurrencyContextHolder? staticCurrencyContextHolder;

    protected override bool HidesWithoutContext => true;

    protected override bool Set(CharacterContext context)
    {
        if (context.Instance is not { } character) return true;
        if (CharacterGradeUpTools.GetContextualUpgradeCurrency(character, out var souls)) contextualCurrencyContextHolder?.SetContext(souls);
        if (CharacterGradeUpTools.GetStaticUpgradeCurrency(character, out var price)) staticCurrencyContextHolder?.SetContext(price);
        return true;
    }

    protected override void Clear()
    {
        contextualCurrencyContextHolder?.RemoveContext();
        staticCurrencyContextHolder?.RemoveContext();
    }
}

/// <summary>Shows the character that an entry of the collection book stands for.</summary>
public sealed class CollectibleCharacterSetter : AbstractChildContextSetter<CollectibleContext>
{
    /// <summary>Gets the character.</summary>
    [Authored] public CharacterContextHolder? characterContextHolder;

    protected override bool Set(CollectibleContext context)
    {
        if (context.Instance?.Definition.target is not CharacterDefinition target) return false;
        characterContextHolder?.SetContext(target, 0, 0);
        return true;
    }

    protected override void Clear() => characterContextHolder?.RemoveContext();
}

/// <summary>Shows the character that a bound id names.</summary>
public sealed class CharacterDefinitionSetter : AbstractSetter
{
    /// <summary>Gets the character; the one on the same object when left out.</summary>
    [Authored] public CharacterContextHolder? reference;

    /// <summary>Shows it at a bound grade.</summary>
    [Authored] public bool setGrade;

    /// <summary>The entry with the grade.</summary>
    [Authored] public string gradeKey = "";

    protected override void OnReset() => reference ??= Get<CharacterContextHolder>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (to?.ToString() is not { Length: > 0 } id) return;
        int grade = setGrade && contextHolder?.Context?[gradeKey] is IProperty { Value: int value } ? value : 0;
        reference!.SetContext(CharacterFactory.Instance.Definitions[id], grade, 0);
    }
}
