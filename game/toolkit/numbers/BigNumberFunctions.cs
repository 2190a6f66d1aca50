/*
 * Computes logarithms, powers, roots and hyperbolic functions by treating mantissa and exponent
 * separately. Logarithms fit in a double, so those methods return one. The Pow overloads sort out
 * exact powers of ten and invalid input, and PowInternal does the general case; Exp, Factorial and
 * the hyperbolic functions rest on them. The recurring problem is a fractional exponent, whose
 * fraction has to move into the mantissa because the stored exponent is whole.
 */
namespace Corvane.EngineTools.BigNumberSystem;

public readonly partial struct BigNumber
{
    private const double Ln10 = 2.302585092994046;

    public static double AbsLog10(BigNumber value) => value._exponent + Math.Log10(Math.Abs(value._mantissa));
    /// <summary>
    /// The logarithm of a product is a sum, so 1000 gives 3 + log10(1) = 3. Negative numbers give
    /// NaN, and zero gives negative infinity.
    /// </summary>
    public static double Log10(BigNumber value) => value._exponent + Math.Log10(value._mantissa);
    public static double Log(BigNumber value, BigNumber @base) => Log(value, @base.ToDouble());
    public static double Log(BigNumber value, double @base) => IsZero(@base) ? double.NaN : Ln10 / Math.Log(@base) * Log10(value);
    public static double Log2(BigNumber value) => 3.321928094887362 * Log10(value);
    public static double Ln(BigNumber value) => Ln10 * Log10(value);

    public static BigNumber Pow10(long power) => FromMantissaExponentNoNormalize(1, power);

    /// <summary>
    /// The whole part becomes the exponent and the fraction the mantissa: 2.5 gives 10^0.5 = 3.162
    /// with exponent 2, or 316.2.
    /// </summary>
    public static BigNumber Pow10(double power) => IsInteger(power) ? Pow10((long)power) : Normalize(Math.Pow(10, power % 1), (long)Math.Truncate(power));

    public static BigNumber Pow(BigNumber value, BigNumber power) => Pow(value, power.ToDouble());

    public static BigNumber Pow(BigNumber value, long power)
    {
        if (Is10(value)) return Pow10(power);
        double mantissa = Math.Pow(value._mantissa, power);
        // If the mantissa's power overflows, squaring the base and halving the power gives the
        // same result with smaller steps. 9^400 is too large for a double, but it equals 81^200,
        // where 8.1^200 fits and the other factor goes into the exponent.
        return double.IsFinite(mantissa) ? Normalize(mantissa, value._exponent * power) : Pow(Pow(value, 2L), power * 0.5);
    }

    public static BigNumber Pow(BigNumber value, double power)
    {
        bool isWhole = IsInteger(power);
        // A negative base has no real result for a fractional power.
        if (value < Zero && !isWhole) return NaN;
        return Is10(value) && isWhole ? Pow10(power) : PowInternal(value, power);
    }

    public static BigNumber Exp(BigNumber value) => Pow(new BigNumber(2.718281828459045), value);

    public static BigNumber Sqrt(BigNumber value)
    {
        if (value._mantissa < 0) return NaN;
        double root = Math.Sqrt(value._mantissa);
        // An odd exponent can't be halved, so one factor of ten goes under the root: 4e3 gives 2 *
        // 3.162 = 6.32 with exponent 1, or 63.2. Testing for anything but 0 and rounding down also
        // covers negative odd exponents, whose remainder is -1.
        if (value._exponent % 2 != 0) root *= 3.16227766016838;
        return Normalize(root, (long)Math.Floor(value._exponent * 0.5));
    }

    public static BigNumber Cbrt(BigNumber value)
    {
        // The sign is kept apart because Math.Pow gives NaN for a negative base with a fractional
        // power.
        double root = Math.Sign(value._mantissa) * Math.Pow(Math.Abs(value._mantissa), 0.3333333333333333);
        long exponent = (long)Math.Floor(value._exponent / 3.0);
        // Rounding down keeps the rest at 0, 1 or 2, also for negative exponents. 8e4 leaves 1, so
        // 2 is multiplied by the cube root of 10 to get 4.31 with exponent 1, or 43.1.
        long rest = value._exponent - 3 * exponent;
        if (rest == 1) root *= 2.154434690031884;
        else if (rest == 2) root *= 4.641588833612779;
        return Normalize(root, exponent);
    }

    /// <summary>Returns an approximation of the factorial, also for numbers that aren't whole.</summary>
    public static BigNumber Factorial(BigNumber value)
    {
        // The formula approximates the gamma function, whose value at n + 1 is the factorial of n.
        // The result isn't rounded, so 5 gives a number close to 120.
        double n = value.ToDouble() + 1;
        double @base = n / 2.718281828459045 * Math.Sqrt(n * Math.Sinh(1 / n) + 1 / (810 * Math.Pow(n, 6)));
        return Pow(new BigNumber(@base), n) * new BigNumber(Math.Sqrt(6.283185307179586 / n));
    }

    public static BigNumber Sinh(BigNumber value) => (Exp(value) - Exp(-value)) / 2;
    public static BigNumber Cosh(BigNumber value) => (Exp(value) + Exp(-value)) / 2;
    public static BigNumber Tanh(BigNumber value) => Sinh(value) / Cosh(value);
    public static double Asinh(BigNumber value) => Ln(value + Sqrt(Pow(value, 2L) + 1));
    public static double Acosh(BigNumber value) => Ln(value + Sqrt(Pow(value, 2L) - 1));
    public static double Atanh(BigNumber value) => Abs(value) >= 1 ? double.NaN : Ln((value + 1) / (One - value)) * 0.5;

    private static bool Is10(BigNumber value) => value._exponent == 1 && IsZero(value._mantissa - 1);

    private static BigNumber PowInternal(BigNumber value, double power)
    {
        double exponent = value._exponent * power;
        double mantissa;
        // A whole exponent needs no logarithm, which is more exact: 400^0.5 has exponent 2 * 0.5 =
        // 1 and mantissa 4^0.5 = 2, or 20.
        if (IsInteger(exponent) && double.IsFinite(exponent) && Math.Abs(exponent) < ExpLimit)
        {
            mantissa = Math.Pow(value._mantissa, power);
            if (double.IsFinite(mantissa)) return Normalize(mantissa, (long)exponent);
        }
        double whole = Math.Truncate(exponent);
        // The fraction of the exponent joins the mantissa's logarithm: 4000^0.5 has exponent 1.5,
        // so the mantissa is 10^(0.5 + 0.301) = 6.32 with exponent 1. A negative mantissa gives
        // NaN and goes on to the last step.
        mantissa = Math.Pow(10, exponent - whole + Math.Log10(value._mantissa) * power);
        if (double.IsFinite(mantissa)) return Normalize(mantissa, (long)whole);
        // The last step works on the absolute value, so an odd power of a negative number needs
        // its sign put back.
        var result = Pow10(power * AbsLog10(value));
        return Sign(value) == -1 && AreEqual(power % 2, 1) ? -result : result;
    }
}
