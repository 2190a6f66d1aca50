using Wendmoor.Fablewick.BackEndTypes;

namespace Stellan.Beta;

/// <summary>Tells the player if he lacks the tickets with which he could choose a weapon or armour.</summary>
public sealed class UIShrineWindowPanelFixedItemPick : Component
{
    /// <summary>Shows the number of tickets.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    /// <summary>Whether the tickets are for weapons or armour.</summary>
    [Authored] public ItemDropTableCategory category;

    /// <summary>Rarity of the heroes for whose items the tickets are.</summary>
    [Authored(Required = true)] public Tier tier;

    /// <summary>Currency of the tickets.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    public void Invoke()
    {
        if (!CurrencyTools.IsConsumable(currency, 1)) ShrineSummon.Refuse(currency);
    }
}
