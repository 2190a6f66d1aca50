namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public MarketSettings Market = new();
}

/// <summary>What the shops of the kingdom offer.</summary>
public sealed class MarketSettings : AbstractAsset
{
    /// <summary>The goods of one building's shelf; it stays empty when left out.</summary>
    [Authored] public MarketProductCollectionAsset? loftCollection, oreCollection, pubCollection;

    /// <summary>Keeps what was bought; the first is an older storage that is only read.</summary>
    [Authored(Required = true)] public UserDataDefinition fallbackDataDefinition, activeDataDefinition;

    /// <summary>Text keys: no adverts are left, the product is bought already.</summary>
    [Authored, TextKey] public string advertisementDepletedMsgKey = "", itemAlreadyInvokedMsgKey = "";

    public override string ID => nameof(MarketSettings);
}
