namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public MarketSettings Market = new();
}

/// <summary>Settings of the kingdom's shops.</summary>
public sealed class MarketSettings : AbstractAsset
{
    /// <summary>The shelves of the buildings. A shelf that is left out stays empty.</summary>
    [Authored] public MarketProductCollectionAsset? loftCollection, oreCollection, pubCollection;

    /// <summary>The storages of the purchases. The first one is older and only read.</summary>
    [Authored(Required = true)] public UserDataDefinition fallbackDataDefinition, activeDataDefinition;

    /// <summary>Text keys of the messages that no adverts are left and that the product has already been bought.</summary>
    [Authored, TextKey] public string advertisementDepletedMsgKey = "", itemAlreadyInvokedMsgKey = "";

    public override string ID => nameof(MarketSettings);
}
