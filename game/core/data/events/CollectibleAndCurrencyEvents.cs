namespace Corvane.Halcyte.EventTypes;

public readonly record struct CollectibleLevelUpEvent(string CollectibleId);

public readonly record struct CollectibleSaveDataChangedEvent(string CollectibleId);

public readonly record struct CollectibleStackAddedEvent(string CollectibleId);

/// <summary>Asks for a stack to be added to the collectible of that meta id.</summary>
public readonly record struct CollectibleStackAddRequest(string CollectibleMetaId);

/// <summary>The change asked for, the one left after the limits, the new amount, and who caused it.</summary>
public readonly record struct CurrencyAmountChangedEvent(string CurrencyId, int Request, int Change, int Current, string? ClientTypeName, string? ClientApiName, string? ContentName);

public readonly record struct CurrencyEarnedEvent(string CurrencyId, int Request, int Change, int Current, string? ClientTypeName, string? ClientApiName, string? ContentName);

public readonly record struct CurrencyConsumedEvent(string CurrencyId, int Request, int Change, int Current, string? ClientTypeName, string? ClientApiName, string? ContentName);

/// <summary>Saved values changed, with the cause.</summary>
public readonly record struct CurrencySaveDataChangedEvent(string CurrencyId, string? ClientTypeName, string? ClientApiName, string? ContentName);
