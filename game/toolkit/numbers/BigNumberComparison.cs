/*
 * Orders numbers by sign first, then by exponent, and by mantissa only when the exponents are
 * equal, which works because mantissas are normalized. The operators follow the rules of doubles
 * for NaN, so comparisons with it are false except for !=. CompareTo gives NaN a place instead,
 * because sorting needs a complete order. Equality has one version for matching parts and one with
 * a relative tolerance.
 */
namespace Corvane.EngineTools.BigNumberSystem;

public readonly partial struct BigNumber
{
    public static bool operator ==(BigNumber a, BigNumber b) => a.Equals(b);

    public static bool operator !=(BigNumber a, BigNumber b) => !a.Equals(b);

    public static bool operator <(BigNumber a, BigNumber b)
    {
        if (a.IsNaN || b.IsNaN) return false;
        // Zero's exponent says nothing about its size: compared by exponent, 0 would seem larger
        // than 1e-5. The sign of the other number decides instead.
        if (IsZero(a._mantissa)) return b._mantissa > 0;
        if (IsZero(b._mantissa)) return a._mantissa < 0;
        if (a._exponent == b._exponent) return a._mantissa < b._mantissa;
        // Among negative numbers the larger exponent is the smaller number, so -1e5 < -1e3 holds
        // because 5 > 3.
        return a._mantissa > 0 ? b._mantissa > 0 && a._exponent < b._exponent : b._mantissa > 0 || a._exponent > b._exponent;
    }

    public static bool operator >(BigNumber a, BigNumber b) => b < a;

    /// <summary>
    /// The NaN checks are needed because a &gt; b is false for NaN, and its negation alone would be
    /// true.
    /// </summary>
    public static bool operator <=(BigNumber a, BigNumber b) => !a.IsNaN && !b.IsNaN && !(a > b);

    public static bool operator >=(BigNumber a, BigNumber b) => !a.IsNaN && !b.IsNaN && !(a < b);

    public static BigNumber Max(BigNumber a, BigNumber b) => a.IsNaN || b.IsNaN ? NaN : a > b ? a : b;

    public static BigNumber Min(BigNumber a, BigNumber b) => a.IsNaN || b.IsNaN ? NaN : a > b ? b : a;

    public int CompareTo(object? obj) => obj switch
    {
        null => 1,
        BigNumber other => CompareTo(other),
        _ => throw new ArgumentException("The parameter must be a BigNumber."),
    };

    public int CompareTo(BigNumber other)
    {
        // Zero and values that aren't finite have exponents without meaning, so double.CompareTo
        // decides on the mantissas. It puts NaN before all other values and treats two NaNs as
        // equal.
        if (IsZero(_mantissa) || IsZero(other._mantissa) || IsNaN || other.IsNaN || IsInfinity || other.IsInfinity) return _mantissa.CompareTo(other._mantissa);
        if (_mantissa > 0 && other._mantissa < 0) return 1;
        if (_mantissa < 0 && other._mantissa > 0) return -1;
        int byExponent = _exponent.CompareTo(other._exponent);
        if (byExponent != 0) return _mantissa > 0 ? byExponent : -byExponent;
        return _mantissa.CompareTo(other._mantissa);
    }

    public override bool Equals(object? obj) => obj is BigNumber other && Equals(other);

    /// <summary>
    /// Infinities need their own test, since subtracting one from the other gives NaN, which no
    /// tolerance accepts, and their exponents may differ.
    /// </summary>
    public bool Equals(BigNumber other) => !IsNaN && !other.IsNaN
        && (AreSameInfinity(this, other) || (_exponent == other._exponent && AreEqual(_mantissa, other._mantissa)));

    /// <summary>Compares two numbers with a tolerance, which is a part of the larger absolute value.</summary>
    public bool Equals(BigNumber other, double tolerance) => !IsNaN && !other.IsNaN
        && (AreSameInfinity(this, other) || Abs(this - other) <= Max(Abs(this), Abs(other)) * new BigNumber(tolerance));

    public override int GetHashCode() => unchecked((_mantissa.GetHashCode() * 397) ^ _exponent.GetHashCode());

    private static bool AreSameInfinity(BigNumber a, BigNumber b) =>
        (a.IsPositiveInfinity && b.IsPositiveInfinity) || (a.IsNegativeInfinity && b.IsNegativeInfinity);
}
