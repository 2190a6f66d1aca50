namespace Corvane.Halcyte.EventTypes;

/// <summary>A stock change: change asked for, change applied, new amount.</summary>
public readonly record struct CurrencyStockChangedEvent(string CurrencyId, int Request, int Change, int Current);
