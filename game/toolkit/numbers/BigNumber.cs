namespace Corvane.EngineTools.BigNumberSystem;

/// <summary>A number with about 16 digits and a 64-bit exponent: the mantissa times ten to the power of the exponent.</summary>
public readonly partial struct BigNumber : IComparable, IComparable<BigNumber>, IEquatable<BigNumber>, IFormattable, IComparisonOperators<BigNumber, BigNumber, bool>
{
    public const double Tolerance = 1e-18;
    public const int MaxSignificantDigits = 17;
    public const long ExpLimit = long.MaxValue;
    public const long DoubleExpMax = 308;
    public const long DoubleExpMin = -324;

    /// <summary>
    /// Index of 1e0 in PowersOf10. The table runs from 1e-323 at index 0 to 1e308 at index 631, so
    /// Lookup takes powers from -323 to 308 and throws for others.
    /// </summary>
    private const int IndexOf0 = 323;

    private static readonly double[] PowersOf10 =
        [.. Enumerable.Range(0, 632).Select(static i => double.Parse($"1e{i - IndexOf0}", CultureInfo.InvariantCulture))];

    private readonly double _mantissa;
    private readonly long _exponent;

    public BigNumber(double mantissa, long exponent) => this = Normalize(mantissa, exponent);

    /// <summary>
    /// Values that aren't finite become the constants below, which gives them a fixed exponent.
    /// Normalize would keep whatever exponent it is given.
    /// </summary>
    public BigNumber(double value) =>
        this = double.IsNaN(value) ? NaN
            : double.IsPositiveInfinity(value) ? PositiveInfinity
            : double.IsNegativeInfinity(value) ? NegativeInfinity
            : value == 0 ? Zero
            : Normalize(value, 0);

    public BigNumber(BigNumber other) => this = other;

    /// <summary>
    /// The bool only sets this signature apart from the public constructor, which normalizes. Both
    /// parts are stored unchanged here.
    /// </summary>
    private BigNumber(double mantissa, long exponent, bool _) => (_mantissa, _exponent) = (mantissa, exponent);

    public static BigNumber Zero { get; } = FromMantissaExponentNoNormalize(0, 0);
    public static BigNumber One { get; } = FromMantissaExponentNoNormalize(1, 0);
    /// <summary>
    /// The exponent is the lowest long, so code that tests the exponent before IsNaN takes NaN for
    /// a tiny number.
    /// </summary>
    public static BigNumber NaN { get; } = FromMantissaExponentNoNormalize(double.NaN, long.MinValue);
    public static BigNumber PositiveInfinity { get; } = FromMantissaExponentNoNormalize(double.PositiveInfinity, 0);
    public static BigNumber NegativeInfinity { get; } = FromMantissaExponentNoNormalize(double.NegativeInfinity, 0);

    /// <summary>Mantissa, whose absolute value is at least 1 and below 10; or 0, or a value that isn't finite.</summary>
    public double Mantissa => _mantissa;

    public long Exponent => _exponent;

    public bool IsNaN => double.IsNaN(_mantissa);
    public bool IsPositiveInfinity => double.IsPositiveInfinity(_mantissa);
    public bool IsNegativeInfinity => double.IsNegativeInfinity(_mantissa);
    public bool IsInfinity => double.IsInfinity(_mantissa);

    public static implicit operator BigNumber(double value) => new(value);
    public static implicit operator BigNumber(float value) => new(value);
    public static implicit operator BigNumber(int value) => new(value);
    public static implicit operator BigNumber(long value) => new((double)value);

    public static BigNumber Normalize(double mantissa, long exponent)
    {
        if ((mantissa >= 1 && mantissa < 10) || !double.IsFinite(mantissa)) return FromMantissaExponentNoNormalize(mantissa, exponent);
        if (mantissa == 0) return Zero;
        // The shift is the number of places the decimal point moves: 1234 gives 3 and becomes
        // 1.234 with the exponent raised by 3, and 0.05 gives -2 and becomes 5 with the exponent
        // lowered by 2. Negative mantissas that are already in range get a shift of 0.
        long shift = (long)Math.Floor(Math.Log10(Math.Abs(mantissa)));
        // The table of powers doesn't contain the power of the smallest doubles.
        return shift == DoubleExpMin
            ? FromMantissaExponentNoNormalize(mantissa * 10 / 1e-323, exponent + shift)
            : FromMantissaExponentNoNormalize(mantissa / Lookup(shift), exponent + shift);
    }

    /// <summary>
    /// The caller must pass a mantissa that is already in normal form, because nothing is checked
    /// here.
    /// </summary>
    public static BigNumber FromMantissaExponentNoNormalize(double mantissa, long exponent) => new(mantissa, exponent, false);

    /// <summary>
    /// No positive double is smaller than double.Epsilon, so just 0 and -0 pass. NaN doesn't.
    /// </summary>
    public static bool IsZero(double value) => Math.Abs(value) < double.Epsilon;

    /// <summary>Reads a plain number, or a mantissa and an exponent with a lower-case e between them, such as "1.5e400".</summary>
    public static BigNumber Parse(string value)
    {
        if (value.Contains('e', StringComparison.Ordinal))
        {
            // The two parts are read separately because a double can't hold a number such as
            // 1.5e400. Malformed parts make the parsers throw.
            string[] pieces = value.Split('e');
            return Normalize(double.Parse(pieces[0], CultureInfo.InvariantCulture), long.Parse(pieces[1], CultureInfo.InvariantCulture));
        }
        // Only this exact spelling may give NaN. Other spellings that double.Parse reads as NaN
        // end in the exception below.
        if (value == "NaN") return NaN;
        var result = new BigNumber(double.Parse(value, CultureInfo.InvariantCulture));
        return result.IsNaN ? throw new ArgumentException("Invalid argument: " + value) : result;
    }

    /// <summary>Returns an infinity or 0 if a double can't hold the value.</summary>
    public double ToDouble()
    {
        if (IsNaN) return double.NaN;
        if (_exponent > DoubleExpMax) return _mantissa > 0 ? double.PositiveInfinity : double.NegativeInfinity;
        if (_exponent < DoubleExpMin) return 0;
        // Lookup has no entry for this power, so the smallest double with the right sign stands
        // for the whole range.
        if (_exponent == DoubleExpMin) return _mantissa > 0 ? double.Epsilon : -double.Epsilon;
        double result = _mantissa * Lookup(_exponent);
        if (!double.IsFinite(result) || _exponent < 0) return result;
        // Multiplying can leave noise in the last digits: 1.1 times 100 gives 110.00000000000001,
        // which becomes 110 here. Negative exponents have returned already, since a value such as
        // 1e-11 would turn into 0.
        double rounded = Math.Round(result);
        return Math.Abs(rounded - result) < 1e-10 ? rounded : result;
    }

    public override string ToString() => BigNumberFormat.ToFormattedString(this, null, null);

    public string ToString(string? format) => BigNumberFormat.ToFormattedString(this, format, null);

    public string ToString(string? format, IFormatProvider? formatProvider) => BigNumberFormat.ToFormattedString(this, format, formatProvider);

    private static double Lookup(long power) => PowersOf10[power + IndexOf0];

    /// <summary>
    /// Normalized mantissas that differ are at least 2.2e-16 apart, so for them this tolerance
    /// accepts only the same value.
    /// </summary>
    private static bool AreEqual(double a, double b) => Math.Abs(a - b) < Tolerance;

    private static bool IsInteger(double value) => IsZero(Math.Abs(value % 1));
}
