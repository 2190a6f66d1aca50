namespace Stellan.Beta;

/// <summary>What a screen has to show of a reward: currencies and heroes by number, and what came besides.</summary>
public sealed class PopupRewardData
{
    public Dictionary<CurrencyDefinition, int> currencyData = [];
    public Dictionary<CharacterDefinition, int> characterData = [];
    public CurrencyDefinition? freeCurrencyDefinition;
    public int freeAmount;
    public CurrencyDefinition? mileageCurrencyDefinition;
    public int mileageAmount;
}
