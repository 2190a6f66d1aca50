namespace Corvane.Halcyte.FactoryTypes;

/// <summary>All currencies, and how their amounts are written.</summary>
public sealed class CurrencyFactory : AbstractInstanceFactoryKeyValueBased<CurrencyFactory, Currency, CurrencyDefinition>
{
    public const string StaticTableName = "Currencies";

    /// <summary>Amounts up to here are written out.</summary>
    private const int LongestExact = 9999;

    /// <summary>Units of short amounts, the largest first.</summary>
    [Authored] public NumberAbbreviation[] abbreviations = Units;

    private static NumberAbbreviation[] Units => [.. NumberAbbreviation.Tenths];

    public override string TableName => StaticTableName;

    /// <summary>"9,999", then "10.4K": always rounded down, so that nobody reads more than there is.</summary>
    public string ToAbbreviatedString(int value) => value <= LongestExact ? value.ToString("N0", CultureInfo.InvariantCulture) : abbreviations.FormatDown(value);

    /// <summary>The same for a price, rounded up: nobody pays more than he has read.</summary>
    public string ToAbbreviatedPrice(int value) => value <= LongestExact ? ToAbbreviatedString(value) : abbreviations.FormatUp(value);

    public void ResetAbbreviations() => abbreviations = Units;
}
