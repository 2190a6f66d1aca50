namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public ProductSettings Product = new();
}

/// <summary>All products of the shops, and those that features name directly.</summary>
public sealed class ProductSettings : AbstractAssetDictionaryAsset<ProductSettings, ProductAsset>
{
    /// <summary>Whoever has bought it can let lanes fight trials by themselves.</summary>
    [Authored] public ProductAsset? bossAuto;

    /// <summary>Whoever has bought it has the lasting bonuses.</summary>
    [Authored] public ProductAsset? buff;

    /// <summary>Takes the adverts away.</summary>
    [Authored] public ProductAsset? adRemove;

    /// <summary>Lies in the store every day, for nothing.</summary>
    [Authored] public ProductAsset? dailyGift;

    /// <summary>Bring a ticket of the shrine each day: for an advert, for what duels pay, and for what fairs pay.</summary>
    [Authored] public ProductAsset? storeTicket, arenaTicket, fairTicket;

    /// <summary>Brings a currency every day for a month.</summary>
    [Authored] public ProductAsset? gemDelivery;

    /// <summary>What the monthly product brings.</summary>
    [Authored(Required = true)] public CurrencyDefinition gemDeliveryCurrency;

    /// <summary>How much it brings a day.</summary>
    [Authored] public int gemDeliveryAmount;

    /// <summary>Keeps what was bought.</summary>
    [Authored(Required = true)] public UserDataDefinition dataDefinition;

    /// <summary>Text keys: it can't be bought, can't be taken, is on its way.</summary>
    [Authored, TextKey] public string notPurchaseableMsgKey = "", notGrantableMsgKey = "", productGrantingLoadingMsgKey = "";

    public override string ID => nameof(ProductSettings);
}
