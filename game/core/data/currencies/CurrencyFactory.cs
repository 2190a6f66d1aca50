namespace Corvane.Halcyte.FactoryTypes;

/// <summary>All currencies, and how their amounts are written.</summary>
public sealed class CurrencyFactory : AbstractInstanceFactoryKeyValueBased<CurrencyFactory, Currency, CurrencyDefinition>
{
    public const string StaticTableName = "Currencies";

    /// <summary>Amounts up to here are written out.</summary>
    private const int LongestExact = 9999;

    /// <summary>Units of short amounts, the largest first.</summary>
    [Authored] public NumberAbbreviation[] abbreviations = Units;

    private static NumberAbbreviation[] Units => [.. NumberAbbreviation.Common.Select(static a => new NumberAbbreviation(a.factor, a.format.Replace("0", "0.#", StringComparison.Ordinal)))];

    public override string TableName => StaticTableName;

    /// <summary>"9,999", then "10.4K": always rounded down, so that nobody reads more than there is.</summary>
    public string ToAbbreviatedString(int value)
    {
        if (value <= LongestExact) return value.ToString("N0", CultureInfo.InvariantCulture);
        double factor = Array.Find(abbreviations, a => a.factor <= value).factor;
        return NumberAbbreviationExtensions.Format(abbreviations, factor > 0 ? value - value % (factor / 10) : value);
    }

    public void ResetAbbreviations() => abbreviations = Units;
}
