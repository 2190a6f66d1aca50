using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;
using Engine;
using Stellan.DataBind;
using Wendmoor.Fablewick;

namespace Stellan.Beta;

/// <summary>Shows an item's stats.</summary>
public sealed class ItemSpecsSetter : AbstractChildContextSetter<ItemContext>
{
    /// <summary>One a stat.</summary>
    [Authored] public ItemSpecContextHolder[] contextHolders = [];

    protected override bool Set(ItemContext context)
    {
        for (int i = 0; i < contextHolders.Length; i++) contextHolders[i].Context = i < context.SpecCount ? context.GetSpecContext(i) : null;
        return true;
    }

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows an artifact's stats.</summary>
public sealed class ArtifactSpecsSetter : AbstractChildContextSetter<ArtifactContext>
{
    /// <summary>One a stat.</summary>
    [Authored] public ArtifactSpecContextHolder[] contextHolders = [];

    protected override bool Set(ArtifactContext context)
    {
        for (int i = 0; i < contextHolders.Length; i++) contextHolders[i].Context = i < context.SpecCount ? context.GetSpecContext(i) : null;
        return true;
    }

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows whose an item is.</summary>
public sealed class ItemCharacterSetter : AbstractChildContextSetter<ItemContext>
{
    /// <summary>Gets the character.</summary>
    [Authored] public CharacterContextHolder? characterContextHolder;

    protected override bool Set(ItemContext context)
    {
        var owner = context.Definition.owner!;
        if (CharacterFactory.Instance.Instances.TryGetValue(owner.Id, out var character)) characterContextHolder?.SetContext(character);
        else characterContextHolder?.SetContext(owner, 0, 0);
        return true;
    }

    protected override void Clear() => characterContextHolder?.RemoveContext();
}

/// <summary>Shows the currencies that an item's grade takes.</summary>
public sealed class ItemGradeCurrenciesSetter : AbstractChildContextSetter<ItemContext>
{
    /// <summary>Gets the first of the item's kind.</summary>
    [Authored] public CurrencyContextHolder? contextualCurrency00ContextHolder;

    /// <summary>Gets the second of the item's kind.</summary>
    [Authored] public CurrencyContextHolder? contextualCurrency01ContextHolder;

    /// <summary>Gets the one that all take.</summary>
    [Authored] public CurrencyContextHolder? staticCurrencyContextHolder;

    protected override bool HidesWithoutContext => true;

    protected override bool Set(ItemContext context)
    {
        if (context.Instance is not { } item) return true;
        if (ItemGradeUpTools.GetContextualUpgradeCurrency00(item, out var first)) contextualCurrency00ContextHolder?.SetContext(first);
        if (ItemGradeUpTools.GetContextualUpgradeCurrency01(item, out var second)) contextualCurrency01ContextHolder?.SetContext(second);
        if (ItemGradeUpTools.GetStaticUpgradeCurrency(item, out var price)) staticCurrencyContextHolder?.SetContext(price);
        return true;
    }

    protected override void Clear()
    {
        contextualCurrency00ContextHolder?.RemoveContext();
        contextualCurrency01ContextHolder?.RemoveContext();
        staticCurrencyContextHolder?.RemoveContext();
    }
}

/// <summary>Shows the currencies that an item's limit takes.</summary>
public sealed class ItemLimitCurrenciesSetter : AbstractChildContextSetter<ItemContext>
{
    /// <summary>Gets the one of the item's kind.</summary>
    [Authored] public CurrencyContextHolder? categoryCurrencyContextHolder;

    /// <summary>Gets the one that all take.</summary>
    [Authored] public CurrencyContextHolder? staticCurrencyContextHolder;

    protected override bool Set(ItemContext context)
    {
        if (context.Instance is not { } item) return true;
        if (ItemLimitLevelUpTools.GetCategoryLimitLevelUpCurrency(item, out var own)) categoryCurrencyContextHolder?.SetContext(own);
        if (ItemLimitLevelUpTools.GetStaticLimitLevelUpCurrency(item, out var price)) staticCurrencyContextHolder?.SetContext(price);
        return true;
    }

    protected override void Clear()
    {
        categoryCurrencyContextHolder?.RemoveContext();
        staticCurrencyContextHolder?.RemoveContext();
    }
}

/// <summary>Shows the currency that new bonuses take.</summary>
public sealed class ItemOptionCurrencySetter : AbstractChildContextSetter<ItemContext>
{
    /// <summary>Gets the currency.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    protected override bool HidesWithoutContext => true;

    protected override bool Set(ItemContext context)
    {
        if (ItemOptionChangeTools.GetOptionChangeCurrency(context.Instance, out var currency)) currencyContextHolder?.SetContext(currency);
        return true;
    }

    protected override void Clear() => currencyContextHolder?.RemoveContext();
}

/// <summary>Shows an item's rolled bonuses, also when they are rolled anew.</summary>
public sealed class ItemOptionsSetter : AbstractChildContextSetter<ItemContext>, IPingReceiver
{
    /// <summary>One a bonus.</summary>
    [Authored] public ItemOptionContextHolder[] contextHolders = [];

    private Item? _item;
    private bool _isDirty;

    protected override bool Set(ItemContext context)
    {
        (_item, _isDirty) = (context.Instance, true);
        Refresh();
        return true;
    }

    protected override void Clear()
    {
        Array.ForEach(contextHolders, static h => h.RemoveContext());
        _item = null;
    }

    protected override void OnEnable()
    {
        PingSystem.Listen<ItemUpgradeEvent>(this, OnUpgrade);
        PingSystem.Listen<ItemOptionChangedEvent>(this, OnOptionChanged);
    }

    protected override void OnDisable()
    {
        PingSystem.Unlisten<ItemUpgradeEvent>(this, OnUpgrade);
        PingSystem.Unlisten<ItemOptionChangedEvent>(this, OnOptionChanged);
    }

    protected override void OnFrame() => Refresh();

    private void Refresh()
    {
        if (!_isDirty) return;
        _isDirty = false;
        if (_item == null) return;
        int count = ItemOptionChangeTools.OptionCount(_item);
        for (int i = 0; i < contextHolders.Length; i++)
        {
            if (i < count) contextHolders[i].SetContext(_item, i);
            else contextHolders[i].RemoveContext();
        }
    }

    private bool OnUpgrade(ItemUpgradeEvent e) => MarkDirty(e.ItemId);

    private bool OnOptionChanged(ItemOptionChangedEvent e) => MarkDirty(e.ItemId);

    private bool MarkDirty(string itemId)
    {
        if (_item?.Id != itemId) return false;
        return _isDirty = true;
    }
}
