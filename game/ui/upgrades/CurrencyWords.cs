namespace Stellan.Beta;

/// <summary>Writes currencies and their amounts as parts of a sentence.</summary>
internal static class CurrencyWords
{
    /// <summary>
    /// Returns the currency's name for use within a sentence. Names begin with a capital letter only where they stand alone.
    /// </summary>
    public static string NameOf(CurrencyDefinition currency) => Localization.Get(currency.NameKey) is { Length: > 0 } name ? char.ToLowerInvariant(name[0]) + name[1..] : "";

    /// <summary>Returns the amount with the currency's name, such as "5,000 gold", "20 echoes of Odile" or "1 orc sigil".</summary>
    public static string Write(CurrencyDefinition currency, int amount)
    {
        var hero = CharacterFactory.Instance.Definitions.Values.FirstOrDefault(c => c.CurrencyEquivalent == currency);
        if (hero != null) return Localization.Get(amount == 1 ? "Upgrade.Echo" : "Upgrade.Echoes", $"{amount:N0}", Localization.Get(hero.NameKey));
        // English names of countable currencies are plurals that end with an "s", and no other names do.
        string name = NameOf(currency);
        return Localization.Get("Upgrade.Amount", $"{amount:N0}", amount == 1 ? name.TrimEnd('s') : name);
    }

    /// <summary>Returns all amounts of the bill, the largest first. Non-breaking spaces keep each amount on one line.</summary>
    public static string Write(RiseBill bill) => string.Join(", ", bill.Currencies.Select(c => Write(c.Definition, bill.CountOf(c)).Replace(' ', '\u00A0')));
}
