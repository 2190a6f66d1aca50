namespace Stellan.Beta;

/// <summary>Currencies and their amounts in the middle of a sentence.</summary>
internal static class CurrencyWords
{
    /// <summary>Names begin with a capital only where they stand alone.</summary>
    public static string NameOf(CurrencyDefinition currency) => Localization.Get(currency.NameKey) is { Length: > 0 } name ? char.ToLowerInvariant(name[0]) + name[1..] : "";

    /// <summary>"5,000 gold", "20 echoes of Odile", "1 orc sigil".</summary>
    public static string Write(CurrencyDefinition currency, int amount)
    {
        var hero = CharacterFactory.Instance.Definitions.Values.FirstOrDefault(c => c.CurrencyEquivalent == currency);
        if (hero != null) return Localization.Get(amount == 1 ? "Upgrade.Echo" : "Upgrade.Echoes", $"{amount:N0}", Localization.Get(hero.NameKey));
        // English names of what can be counted are plurals with an "s", and no others end with one.
        string name = NameOf(currency);
        return Localization.Get("Upgrade.Amount", $"{amount:N0}", amount == 1 ? name.TrimEnd('s') : name);
    }
}
