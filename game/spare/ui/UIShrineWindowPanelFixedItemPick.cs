using Wendmoor.Fablewick.BackEndTypes;

namespace Stellan.Beta;

/// <summary>Tells that tickets for a weapon or armour of the player's choice are missing.</summary>
public sealed class UIShrineWindowPanelFixedItemPick : Component
{
    /// <summary>Shows the tickets.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    /// <summary>Weapons or armour.</summary>
    [Authored] public ItemDropTableCategory category;

    /// <summary>Whose they are.</summary>
    [Authored(Required = true)] public Tier tier;

    /// <summary>The tickets.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    public void Invoke()
    {
        if (!CurrencyTools.IsConsumable(currency, 1)) ShrineSummon.Refuse(currency);
    }
}
