namespace Corvane.Halcyte.EventTypes;

public readonly record struct CollectibleLevelUpEvent(string CollectibleId);

public readonly record struct CollectibleSaveDataChangedEvent(string CollectibleId);

public readonly record struct CollectibleStackAddedEvent(string CollectibleId);

/// <summary>Requests a stack for the collectible of the character with the given id.</summary>
public readonly record struct CollectibleStackAddRequest(string CollectibleMetaId);

/// <summary>Contains the requested change, the change within the limits, the new amount, and what caused it.</summary>
public readonly record struct CurrencyAmountChangedEvent(string CurrencyId, int Request, int Change, int Current, string? ClientTypeName, string? ClientApiName, string? ContentName);

public readonly record struct CurrencyEarnedEvent(string CurrencyId, int Request, int Change, int Current, string? ClientTypeName, string? ClientApiName, string? ContentName);

public readonly record struct CurrencyConsumedEvent(string CurrencyId, int Request, int Change, int Current, string? ClientTypeName, string? ClientApiName, string? ContentName);

/// <summary>Sent when the saved amount has changed; contains what caused it.</summary>
public readonly record struct CurrencySaveDataChangedEvent(string CurrencyId, string? ClientTypeName, string? ClientApiName, string? ContentName);
