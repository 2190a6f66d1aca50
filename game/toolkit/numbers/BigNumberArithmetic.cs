/*
 * Does arithmetic on the two parts of a number and lets Normalize repair the form of the result.
 * The operators forward to the named methods; subtraction is an addition of the negated number,
 * and division is a multiplication by the reciprocal, so a change to Add or Multiply reaches those
 * too. The rounding methods work through a double while the number is small enough to have a
 * fraction, and return larger numbers unchanged.
 */
namespace Corvane.EngineTools.BigNumberSystem;

public readonly partial struct BigNumber
{
    public static BigNumber operator +(BigNumber value) => value;
    public static BigNumber operator -(BigNumber value) => Negate(value);
    public static BigNumber operator +(BigNumber a, BigNumber b) => Add(a, b);
    public static BigNumber operator -(BigNumber a, BigNumber b) => Subtract(a, b);
    public static BigNumber operator *(BigNumber a, BigNumber b) => Multiply(a, b);
    public static BigNumber operator /(BigNumber a, BigNumber b) => Divide(a, b);
    public static BigNumber operator ++(BigNumber value) => Add(value, One);
    public static BigNumber operator --(BigNumber value) => Subtract(value, One);

    /// <summary>Returns the sum. An operand that is more than 17 digits smaller than the other one changes nothing.</summary>
    public static BigNumber Add(BigNumber a, BigNumber b)
    {
        // Zero has exponent 0, so without these two checks it could count as the bigger operand
        // next to a small fraction.
        if (IsZero(a._mantissa)) return b;
        if (IsZero(b._mantissa)) return a;
        // Adding the mantissas as doubles is enough here: infinity plus a finite number stays
        // infinite, and opposite infinities give NaN.
        if (!double.IsFinite(a._mantissa) || !double.IsFinite(b._mantissa)) return new BigNumber(a._mantissa + b._mantissa);
        var (big, small) = a._exponent >= b._exponent ? (a, b) : (b, a);
        // The difference between two exponents can exceed the range of a long.
        if ((ulong)(big._exponent - small._exponent) > MaxSignificantDigits) return big;
        // Both mantissas are brought to the larger exponent, scaled by 1e14 and rounded to a whole
        // number, which drops noise after the 14th decimal. For 1500 + 250 that is 1.5e14 + 2.5e13
        // = 1.75e14 with exponent 3 - 14 = -11, which Normalize turns into 1.75 and 3. Operands
        // that cancel out give Zero.
        return Normalize(Math.Round(1e14 * big._mantissa + 1e14 * small._mantissa * Lookup(small._exponent - big._exponent)), big._exponent - 14);
    }

    public static BigNumber Subtract(BigNumber a, BigNumber b) => Add(a, Negate(b));

    /// <summary>
    /// The product of two normalized mantissas is below 100, so the exponent moves by at most one
    /// more: 5e3 times 4e2 is 20 with exponent 5, or 2e6.
    /// </summary>
    public static BigNumber Multiply(BigNumber a, BigNumber b) => Normalize(a._mantissa * b._mantissa, a._exponent + b._exponent);

    public static BigNumber Divide(BigNumber a, BigNumber b) => Multiply(a, Reciprocate(b));

    /// <summary>
    /// For 0 the mantissa becomes infinite, so dividing a nonzero number by 0 gives an infinity,
    /// and 0 / 0 gives NaN.
    /// </summary>
    public static BigNumber Reciprocate(BigNumber value) => Normalize(1 / value._mantissa, -value._exponent);

    public static BigNumber Abs(BigNumber value) => FromMantissaExponentNoNormalize(Math.Abs(value._mantissa), value._exponent);

    public static BigNumber Negate(BigNumber value) => FromMantissaExponentNoNormalize(-value._mantissa, value._exponent);

    /// <summary>
    /// Math.Sign throws for NaN, so callers have to rule that out first.
    /// </summary>
    public static int Sign(BigNumber value) => Math.Sign(value._mantissa);

    public static BigNumber Round(BigNumber value) => Round(value, MidpointRounding.ToEven);

    public static BigNumber Round(BigNumber value, MidpointRounding mode)
    {
        if (value.IsNaN) return value;
        // Below 0.1 nothing can round up to 1. Exponent -1 has to go on, because it covers 0.5 to
        // 0.99. The NaN check must come first, as NaN's low exponent would end here as Zero.
        if (value._exponent < -1) return Zero;
        return value._exponent < MaxSignificantDigits ? new BigNumber(Math.Round(value.ToDouble(), mode)) : value;
    }

    public static BigNumber Floor(BigNumber value)
    {
        if (value.IsNaN) return value;
        // Tiny numbers are decided by sign alone: -0.05 gives -1 and 0.05 gives 0. Ceiling mirrors
        // this with 0 and 1.
        if (value._exponent < -1) return Math.Sign(value._mantissa) >= 0 ? Zero : -One;
        return value._exponent < MaxSignificantDigits ? new BigNumber(Math.Floor(value.ToDouble())) : value;
    }

    public static BigNumber Ceiling(BigNumber value)
    {
        if (value.IsNaN) return value;
        if (value._exponent < -1) return Math.Sign(value._mantissa) > 0 ? One : Zero;
        return value._exponent < MaxSignificantDigits ? new BigNumber(Math.Ceiling(value.ToDouble())) : value;
    }

    public static BigNumber Truncate(BigNumber value)
    {
        if (value.IsNaN) return value;
        // An exponent below 0 means an absolute value below 1, so nothing is left for either sign.
        if (value._exponent < 0) return Zero;
        return value._exponent < MaxSignificantDigits ? new BigNumber(Math.Truncate(value.ToDouble())) : value;
    }
}
