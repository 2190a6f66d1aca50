namespace Stellan.Beta;

/// <summary>Sent when the player has changed the language.</summary>
public readonly record struct LanguageChanged;
