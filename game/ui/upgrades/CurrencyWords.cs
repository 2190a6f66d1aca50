namespace Stellan.Beta;

/// <summary>Currencies and their amounts in the middle of a sentence.</summary>
internal static class CurrencyWords
{
    /// <summary>Names begin with a capital only where they stand alone.</summary>
    public static string NameOf(CurrencyDefinition currency) => Localization.Get(currency.NameKey) is { Length: > 0 } name ? char.ToLowerInvariant(name[0]) + name[1..] : "";

    /// <summary>"5,000 gold", "20 echoes of Odile".</summary>
    public static string Write(CurrencyDefinition currency, int amount)
    {
        var hero = CharacterFactory.Instance.Definitions.Values.FirstOrDefault(c => c.CurrencyEquivalent == currency);
        return Localization.Get(hero != null ? "Upgrade.Echoes" : "Upgrade.Amount", $"{amount:N0}", hero != null ? Localization.Get(hero.NameKey) : NameOf(currency));
    }
}
