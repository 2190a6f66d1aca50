namespace Stellan.Beta;

/// <summary>The player's language is another one now.</summary>
public readonly record struct LanguageChanged;
