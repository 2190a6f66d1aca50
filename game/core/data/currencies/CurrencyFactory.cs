namespace Corvane.Halcyte.FactoryTypes;

/// <summary>All currencies of the player, and the format of their amounts.</summary>
public sealed class CurrencyFactory : AbstractInstanceFactoryKeyValueBased<CurrencyFactory, Currency, CurrencyDefinition>
{
    public const string StaticTableName = "Currencies";

    /// <summary>Highest amount that is written in full.</summary>
    private const int LongestExact = 9999;

    /// <summary>Units of abbreviated amounts, the largest first.</summary>
    [Authored] public NumberAbbreviation[] abbreviations = Units;

    private static NumberAbbreviation[] Units => [.. NumberAbbreviation.Tenths];

    public override string TableName => StaticTableName;

    /// <summary>Formats an amount, such as "9,999" or "10.4K". Rounds down, so that players never see more than they have.</summary>
    public string ToAbbreviatedString(int value) => value <= LongestExact ? value.ToString("N0", CultureInfo.InvariantCulture) : abbreviations.FormatDown(value);

    /// <summary>Formats a price in the same way, but rounds up, so that players never pay more than they see.</summary>
    public string ToAbbreviatedPrice(int value) => value <= LongestExact ? ToAbbreviatedString(value) : abbreviations.FormatUp(value);

    public void ResetAbbreviations() => abbreviations = Units;
}
