namespace Corvane.Halcyte.FactoryTypes;

/// <summary>All currencies, and how their amounts are written.</summary>
public sealed class CurrencyFactory : AbstractInstanceFactoryKeyValueBased<CurrencyFactory, Currency, CurrencyDefinition>
{
    public const string StaticTableName = "Currencies";

    /// <summary>Units of short amounts, the largest first.</summary>
    [Authored] public NumberAbbreviation[] abbreviations = [.. NumberAbbreviation.Common];

    public override string TableName => StaticTableName;

    public string ToAbbreviatedString(int value) => value <= 999 ? value.ToString(CultureInfo.InvariantCulture) : NumberAbbreviationExtensions.Format(abbreviations, value);

    public void ResetAbbreviations() => abbreviations = [.. NumberAbbreviation.Common];
}
