namespace Stellan.Beta;

public enum MarketProductType
{
    Loot = 0,
    Loft = 1,
    Ore = 2,
    Pub = 3,
    Smith = 4,
}

public readonly record struct MarketPaymentComplete(MarketProductType type, string currencyId, int amount);
public readonly record struct MarketPurchaseComplete(MarketProductType type, string productId, int amount);
public readonly record struct PopupInvalidated(string assetInstanceID);
public readonly record struct PopupValidated(string assetInstanceID);

/// <summary>A product was paid; nothing is checked yet.</summary>
public readonly record struct ProductPurchaseComplete(string assetInstanceID);

/// <summary>The payment counts; nothing is granted yet.</summary>
public readonly record struct ProductValidateComplete(string assetInstanceID);

/// <summary>The rewards are granted; nothing is saved yet.</summary>
public readonly record struct ProductProcessComplete(string assetInstanceID, bool isRestore);

/// <summary>Everything about the purchase is saved.</summary>
public readonly record struct ProductFlushComplete(string assetInstanceID, bool isRestore);
