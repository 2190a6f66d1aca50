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

/// <summary>Sent when a product has been paid for, before the payment is confirmed.</summary>
public readonly record struct ProductPurchaseComplete(string assetInstanceID);

/// <summary>Sent when the payment has been confirmed, before anything is given.</summary>
public readonly record struct ProductValidateComplete(string assetInstanceID);

/// <summary>Sent when the contents have been given, before they are saved.</summary>
public readonly record struct ProductProcessComplete(string assetInstanceID, bool isRestore);

/// <summary>Sent when everything about the purchase has been saved.</summary>
public readonly record struct ProductFlushComplete(string assetInstanceID, bool isRestore);
