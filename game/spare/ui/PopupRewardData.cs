namespace Stellan.Beta;

/// <summary>The rewards that a screen shows: amounts of currencies and heroes, and what was added for free and as mileage.</summary>
public sealed class PopupRewardData
{
    public Dictionary<CurrencyDefinition, int> currencyData = [];
    public Dictionary<CharacterDefinition, int> characterData = [];
    public CurrencyDefinition? freeCurrencyDefinition;
    public int freeAmount;
    public CurrencyDefinition? mileageCurrencyDefinition;
    public int mileageAmount;
}
