/*
 * Turns a number into text according to a letter and an optional precision. ToFormattedString
 * handles NaN and the highest exponent, reads the format and picks one method for the letter. The
 * notations build on each other: units cut up the text with thousands separators, which in turn
 * comes from the fixed text, so a change to the fixed text shows in all three. Numbers are written
 * with the invariant culture, because the later steps split the text at a point and at commas.
 */
using System.Text;

namespace Corvane.EngineTools.BigNumberSystem;

/// <summary>
/// Formats big numbers. E is exponential, F fixed, G or R general, T has thousands separators, U has a unit of letters, and A depends on
/// the size. One or two digits after the letter set the precision.
/// </summary>
public static class BigNumberFormat
{
    public const string ZeroString = "0";
    public const char ZeroChar = '0';
    /// <summary>
    /// Stands between the whole part and the decimals, unlike ThousandSeparator.
    /// ToThousandSeparatedNotation and ToUnitAttachedNotation split at this character.
    /// </summary>
    public const string CommaString = ".";
    public const char CommaChar = '.';
    public const string MinusString = "-";
    public const char MinusChar = '-';
    public const int ThousandSeparationDigit = 3;
    public const string ThousandSeparator = ",";
    public const int MinDigitsForUnitAttachedNotation = 9;
    public const string NegativeUnitString = "?";
    public const string OverflowUnitString = "!";
    /// <summary>
    /// The unit replaces {0}, so texts with a unit contain these tags and BigNumber.Parse can't
    /// read them back.
    /// </summary>
    public const string UnitWrapper = "<color=red>{0}</color>";

    private const string Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>
    /// Filled at first use and then kept, since the list has 1 + 26 + 676 + 17,576 = 18,279
    /// strings.
    /// </summary>
    private static string[]? _units;

    public static string ToFormattedString(BigNumber value, string? format, IFormatProvider? formatProvider)
    {
        if (value.IsNaN) return "NaN";
        if (value.Exponent == BigNumber.ExpLimit) return value.Mantissa > 0 ? "Infinity" : "-Infinity";
        char letter = ParseFormatSpecifier(format, out int digits);
        return letter switch
        {
            'A' => ToAutoFormattedString(value, digits),
            'E' => ToExponentialNotation(value, digits),
            'F' => ToFixedString(value, digits),
            'G' or 'R' => ToGeneralString(value, digits),
            'T' => ToThousandSeparatedNotation(value, digits),
            'U' => ToUnitAttachedNotation(value, digits),
            _ => throw new FormatException($"Unknown string format '{letter}'"),
        };
    }

    public static string ToFixedString(double value, int places) => value.ToString("F" + places, CultureInfo.InvariantCulture);

    private static char ParseFormatSpecifier(string? format, out int digits)
    {
        // -1 means that the format gives no precision, and each notation then uses its own
        // default. An explicit 0 is different for F and E.
        digits = -1;
        if (string.IsNullOrEmpty(format)) return 'R';
        // ZeroChar marks a format that can't be read. It matches no case in ToFormattedString,
        // which then throws a FormatException. Lower-case letters get through here but end in the
        // same exception.
        if (!char.IsAsciiLetter(format[0])) return ZeroChar;
        if (format.Length == 1) return format[0];
        // Reading stops once the number has two digits, and anything left over makes the format
        // invalid: F12 gives 12, but F123 stops at 12 with a 3 remaining.
        int i = 1, number = 0;
        while (i < format.Length && char.IsAsciiDigit(format[i]) && number < 10) number = number * 10 + (format[i++] - ZeroChar);
        if (i < format.Length) return ZeroChar;
        digits = number;
        return format[0];
    }

    private static bool IsNothing(BigNumber value) => value.Exponent <= -BigNumber.ExpLimit || BigNumber.IsZero(value.Mantissa);

    /// <summary>
    /// A negative exponent brings its own sign, so only the plus is added.
    /// </summary>
    private static string ExponentText(BigNumber value) => $"E{(value.Exponent >= 0 ? "+" : "")}{value.Exponent}";

    private static string ToAutoFormattedString(BigNumber value, int digits) =>
        value.Exponent < 0 ? ToGeneralString(value, digits)
        : value.Exponent < MinDigitsForUnitAttachedNotation ? ToThousandSeparatedNotation(value, digits)
        : ToUnitAttachedNotation(value, digits);

    private static string ToGeneralString(BigNumber value, int digits)
    {
        if (IsNothing(value)) return ZeroString;
        string format = digits < 1 ? "G15" : "G" + digits;
        // From 1e-6 up to just below 1e21 the number is written through a double. Outside that
        // range the mantissa and exponent are joined, as in 1.5E+30.
        return value.Exponent is > -7 and < 21
            ? value.ToDouble().ToString(format, CultureInfo.InvariantCulture)
            : value.Mantissa.ToString(format, CultureInfo.InvariantCulture) + ExponentText(value);
    }

    private static string ToFixedString(BigNumber value, int digits)
    {
        int places = digits < 0 ? BigNumber.MaxSignificantDigits : digits;
        string whole = ZeroString;
        if (!IsNothing(value))
        {
            if (value.Exponent < BigNumber.MaxSignificantDigits) return ToFixedString(value.ToDouble(), places);
            // From 1e17 on, the digits come from the mantissa and zeros fill the rest, which
            // avoids the stray digits of a large double. 1.5e20 becomes 15 and is padded to 21
            // characters, one more than the exponent; a minus sign takes another. The text
            // therefore grows with the exponent.
            whole = value.Mantissa.ToString("G15", CultureInfo.InvariantCulture).Replace(CommaString, "", StringComparison.Ordinal);
            whole = whole.PadRight((int)value.Exponent + (value.Mantissa < 0 ? 2 : 1), ZeroChar);
        }
        return places > 0 ? whole + CommaString + new string(ZeroChar, places) : whole;
    }

    private static string ToExponentialNotation(BigNumber value, int digits)
    {
        if (IsNothing(value)) return ZeroString + (digits > 0 ? CommaString + new string(ZeroChar, digits) : "") + "E+0";
        int length = digits < 0 ? BigNumber.MaxSignificantDigits + 1 : digits + 1;
        // This is the number of digits before the point for mantissas above 1. With E2, 1.2345
        // gives 1 here and a length of 3, so it is scaled by 100, rounded to 123 and scaled back
        // to 1.23.
        int before = (int)Math.Ceiling(Math.Log10(Math.Abs(value.Mantissa)));
        double rounded = Math.Round(value.Mantissa * Math.Pow(10, length - before)) * Math.Pow(10, before - length);
        string text = ToFixedString(rounded, Math.Max(length - before, 0));
        // Without a precision, the trailing zeros and a bare point are cut off.
        if (digits < 0 && text != ZeroString) text = text.TrimEnd(ZeroChar, CommaChar);
        return text + ExponentText(value);
    }

    private static string ToThousandSeparatedNotation(BigNumber value, int digits)
    {
        string[] pieces = ToFixedString(value, digits).Split(CommaChar);
        bool isNegative = value < BigNumber.Zero;
        // The minus sign is taken off before counting, or -100 would become -,100.
        string whole = isNegative ? pieces[0][1..] : pieces[0];
        var text = new StringBuilder(isNegative ? MinusString : "");
        for (int i = 0; i < whole.Length; i++)
        {
            // A separator goes before a digit when the number of digits left is a multiple of
            // three: 1234567 has six left at the 2 and three at the 5, giving 1,234,567.
            if (i > 0 && (whole.Length - i) % ThousandSeparationDigit == 0) text.Append(ThousandSeparator);
            text.Append(whole[i]);
        }
        if (pieces.Length > 1) text.Append(CommaChar).Append(pieces[1]);
        return text.ToString();
    }

    private static string ToUnitAttachedNotation(BigNumber value, int digits)
    {
        string text = ToThousandSeparatedNotation(value, digits);
        string unit = GetUnitString(value.Exponent);
        if (unit.Length == 0) return text;
        // The first group is the number in front of the unit, and the decimals come from the
        // groups after it. They are cut, not rounded: 1234567 with U2 has the groups 1, 234 and
        // 567 and becomes 1.23 with unit B.
        string[] groups = text.Split(CommaChar)[0].Split(ThousandSeparator);
        string result = groups[0];
        if (digits > 0)
        {
            string rest = string.Concat(groups.Skip(1));
            result += CommaString + rest[..Math.Min(digits, rest.Length)];
        }
        return result + string.Format(CultureInfo.InvariantCulture, UnitWrapper, unit);
    }

    private static string GetUnitString(long exponent)
    {
        if (exponent < 0) return NegativeUnitString;
        string[] units = _units ??= MakeUnits();
        // Three powers of ten share a unit: exponents 0 to 2 have the empty one, 3 to 5 have A,
        // and 6 to 8 have B.
        return exponent < units.Length ? units[exponent / ThousandSeparationDigit] : OverflowUnitString;
    }

    /// <summary>Returns the units in ascending order: none, "A" to "Z", "AA" to "ZZ", and "AAA" to "ZZZ".</summary>
    private static string[] MakeUnits()
    {
        var one = Alphabet.Select(static c => c.ToString()).ToArray();
        // The first letter changes slowest, so AA has index 27 and AB 28. GetUnitString finds
        // units by position, so another order would change the unit shown for a number.
        var two = one.SelectMany(a => one.Select(b => a + b)).ToArray();
        return ["", .. one, .. two, .. two.SelectMany(a => one.Select(b => a + b))];
    }
}
