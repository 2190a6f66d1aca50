/*
 * Lets the static functions of BigNumber be called on a value, so that a calculation reads as a
 * chain, such as value.Abs().Sqrt(). Apart from Clamp and Sqr, each method passes its arguments on
 * unchanged and in the same order, so rounding and special values are handled by BigNumber.
 */
namespace Corvane.EngineTools.BigNumberSystem;

/// <summary>Functions of <see cref="BigNumber"/> as extension methods.</summary>
public static class BigNumberMath
{
    /// <summary>
    /// Tests the lower bound first: 12 within 0 and 10 isn't below 0 but is above 10, which gives
    /// 10. The bounds must be in order, as nothing checks them; with 10 and 0, a value of 5 gives
    /// 10 and 20 gives 0.
    /// </summary>
    public static BigNumber Clamp(this BigNumber value, BigNumber valueMin, BigNumber valueMax) => value < valueMin ? valueMin : value > valueMax ? valueMax : value;
    /// <summary>
    /// The L makes the power a long, which selects the overload for whole powers.
    /// </summary>
    public static BigNumber Sqr(this BigNumber value) => BigNumber.Pow(value, 2L);
    public static BigNumber Abs(this BigNumber value) => BigNumber.Abs(value);
    public static BigNumber Negate(this BigNumber value) => BigNumber.Negate(value);
    public static int Sign(this BigNumber value) => BigNumber.Sign(value);
    public static BigNumber Round(this BigNumber value) => BigNumber.Round(value);
    public static BigNumber Floor(this BigNumber value) => BigNumber.Floor(value);
    public static BigNumber Ceiling(this BigNumber value) => BigNumber.Ceiling(value);
    public static BigNumber Truncate(this BigNumber value) => BigNumber.Truncate(value);
    public static BigNumber Add(this BigNumber value, BigNumber other) => BigNumber.Add(value, other);
    public static BigNumber Subtract(this BigNumber value, BigNumber other) => BigNumber.Subtract(value, other);
    public static BigNumber Multiply(this BigNumber value, BigNumber other) => BigNumber.Multiply(value, other);
    public static BigNumber Divide(this BigNumber value, BigNumber other) => BigNumber.Divide(value, other);
    public static BigNumber Reciprocate(this BigNumber value) => BigNumber.Reciprocate(value);
    public static BigNumber Max(this BigNumber value, BigNumber other) => BigNumber.Max(value, other);
    public static BigNumber Min(this BigNumber value, BigNumber other) => BigNumber.Min(value, other);
    /// <summary>
    /// The logarithms return a double, which ends a chain, because C# applies no user-defined
    /// conversion to the receiver of an extension method. Wrap the result in a new BigNumber to
    /// continue, as AffordGeometricSeries does.
    /// </summary>
    public static double AbsLog10(this BigNumber value) => BigNumber.AbsLog10(value);
    public static double Log10(this BigNumber value) => BigNumber.Log10(value);
    public static double Log(this BigNumber value, BigNumber @base) => BigNumber.Log(value, @base);
    public static double Log(this BigNumber value, double @base) => BigNumber.Log(value, @base);
    public static double Log2(this BigNumber value) => BigNumber.Log2(value);
    public static double Ln(this BigNumber value) => BigNumber.Ln(value);
    public static BigNumber Exp(this BigNumber value) => BigNumber.Exp(value);
    public static BigNumber Sinh(this BigNumber value) => BigNumber.Sinh(value);
    public static BigNumber Cosh(this BigNumber value) => BigNumber.Cosh(value);
    public static BigNumber Tanh(this BigNumber value) => BigNumber.Tanh(value);
    public static double Asinh(this BigNumber value) => BigNumber.Asinh(value);
    public static double Acosh(this BigNumber value) => BigNumber.Acosh(value);
    public static double Atanh(this BigNumber value) => BigNumber.Atanh(value);
    /// <summary>
    /// The type of the power selects the overload: a literal 2 goes to the long version, 0.5 to the
    /// double version.
    /// </summary>
    public static BigNumber Pow(this BigNumber value, BigNumber power) => BigNumber.Pow(value, power);
    public static BigNumber Pow(this BigNumber value, long power) => BigNumber.Pow(value, power);
    public static BigNumber Pow(this BigNumber value, double power) => BigNumber.Pow(value, power);
    public static BigNumber Factorial(this BigNumber value) => BigNumber.Factorial(value);
    public static BigNumber Sqrt(this BigNumber value) => BigNumber.Sqrt(value);
    public static BigNumber Cbrt(this BigNumber value) => BigNumber.Cbrt(value);
}
