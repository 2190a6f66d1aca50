namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public ProductSettings Product = new();
}

/// <summary>Settings of all products, and of those to which features refer directly.</summary>
public sealed class ProductSettings : AbstractAssetDictionaryAsset<ProductSettings, ProductAsset>
{
    /// <summary>The product after whose purchase lanes can fight trials by themselves.</summary>
    [Authored] public ProductAsset? bossAuto;

    /// <summary>The product that gives permanent bonuses.</summary>
    [Authored] public ProductAsset? buff;

    /// <summary>The product that removes adverts.</summary>
    [Authored] public ProductAsset? adRemove;

    /// <summary>The free product that the store offers every day.</summary>
    [Authored] public ProductAsset? dailyGift;

    /// <summary>
    /// The products that give a ticket for the shrine every day: for an advert, for the arena's currency and for the fairs' currency.
    /// </summary>
    [Authored] public ProductAsset? storeTicket, arenaTicket, fairTicket;

    /// <summary>The product that gives a currency every day for a month.</summary>
    [Authored] public ProductAsset? gemDelivery;

    /// <summary>The currency of that product.</summary>
    [Authored(Required = true)] public CurrencyDefinition gemDeliveryCurrency;

    /// <summary>Amount of that currency per day.</summary>
    [Authored] public int gemDeliveryAmount;

    /// <summary>The storage of the purchases.</summary>
    [Authored(Required = true)] public UserDataDefinition dataDefinition;

    /// <summary>Text keys of the messages that the product can't be bought, can't be taken, or is being delivered.</summary>
    [Authored, TextKey] public string notPurchaseableMsgKey = "", notGrantableMsgKey = "", productGrantingLoadingMsgKey = "";

    public override string ID => nameof(ProductSettings);
}
