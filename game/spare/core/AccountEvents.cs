namespace Corvane.Halcyte.EventTypes;

/// <summary>An account-level key changed.</summary>
public readonly record struct AccountKeyValueSaveDataChangedEvent(string Key);
