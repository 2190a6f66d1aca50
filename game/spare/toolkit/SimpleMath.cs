/// <summary>
/// Functions for numbers: tests, bits, texts, limits and rounding. Without a tolerance, only exactly equal values count as equal.
/// </summary>
public static partial class SimpleMath
{
    public const float Epsilon = 1.4E-32f;

    private const int WholeWidth = int.MaxValue;

    public static float PI => 3.1415927f;
    public static float Infinity => float.PositiveInfinity;
    public static float NegativeInfinity => float.NegativeInfinity;

    /// <summary>Factor that converts degrees into radians.</summary>
    public static float Deg2Rad => 0.017453292f;

    /// <summary>Factor that converts radians into degrees.</summary>
    public static float Rad2Deg => 57.29578f;

    public static bool IsNaN<T>(T value) where T : IFloatingPointIeee754<T> => T.IsNaN(value);
    public static bool IsInfinity<T>(T value) where T : IFloatingPointIeee754<T> => T.IsInfinity(value);
    public static bool IsPositiveInfinity<T>(T value) where T : IFloatingPointIeee754<T> => T.IsPositiveInfinity(value);
    public static bool IsNegativeInfinity<T>(T value) where T : IFloatingPointIeee754<T> => T.IsNegativeInfinity(value);

    /// <summary>Returns whether the value is infinite or not a number.</summary>
    public static bool IsImaginary<T>(T value) where T : IFloatingPointIeee754<T> => !T.IsFinite(value);

    public static bool IsRealNumber<T>(T value) where T : IFloatingPointIeee754<T> => T.IsFinite(value);

    /// <summary>Returns whether the value is finite and not zero, so that it can be a divisor.</summary>
    public static bool IsDividable<T>(T value) where T : IFloatingPointIeee754<T> => T.IsFinite(value) && !T.IsZero(value);

    public static bool IsPositive<T>(T value) where T : INumber<T> => value > T.Zero;
    public static bool IsNegative<T>(T value) where T : INumber<T> => value < T.Zero;

    public static bool IsZero<T>(T n) where T : IBinaryInteger<T> => T.IsZero(n);
    public static bool IsZero(float value, float epsilon = float.Epsilon) => -epsilon < value && value < epsilon;
    public static bool IsZero(double value, double epsilon = double.Epsilon) => -epsilon < value && value < epsilon;
    public static bool IsZero(Vector2Int value) => value == default;
    public static bool IsZero(Vector3Int value) => value == default;
    public static bool IsZero(Vector2 value, float epsilon = float.Epsilon) => IsZero(value.X, epsilon) && IsZero(value.Y, epsilon);
    public static bool IsZero(Vector3 value, float epsilon = float.Epsilon) => IsZero(value.X, epsilon) && IsZero(value.Y, epsilon) && IsZero(value.Z, epsilon);

    public static bool IsZero(Vector4 value, float epsilon = float.Epsilon) =>
        IsZero(value.X, epsilon) && IsZero(value.Y, epsilon) && IsZero(value.Z, epsilon) && IsZero(value.W, epsilon);

    public static bool IsEqualTo(float lhs, float rhs, float epsilon = float.Epsilon) => Math.Abs(lhs - rhs) < epsilon;
    public static bool IsEqualTo(double lhs, double rhs, double epsilon = double.Epsilon) => Math.Abs(lhs - rhs) < epsilon;

    public static void UnsetNaN<T>(ref T value, T newValue = default) where T : struct, IFloatingPointIeee754<T> => value = T.IsNaN(value) ? newValue : value;
    public static void UnsetInfinity<T>(ref T value, T newValue = default) where T : struct, IFloatingPointIeee754<T> => value = T.IsInfinity(value) ? newValue : value;
    public static void UnsetImaginary<T>(ref T value, T newValue = default) where T : struct, IFloatingPointIeee754<T> => value = T.IsFinite(value) ? value : newValue;
    public static void UnsetZero(ref float value, float newValue = 0, float epsilon = float.Epsilon) => value = IsZero(value, epsilon) ? newValue : value;
    public static void UnsetZero(ref double value, double newValue = double.Epsilon, double epsilon = double.Epsilon) => value = IsZero(value, epsilon) ? newValue : value;

    public static bool IsEven<T>(T n) where T : IBinaryInteger<T> => T.IsEvenInteger(n);
    public static bool IsOdd<T>(T n) where T : IBinaryInteger<T> => T.IsOddInteger(n);

    /// <summary>Returns whether the mask contains all bits of the flag. That is always true for the flag 0.</summary>
    public static bool HasFlag<T>(T mask, T flag) where T : IBinaryInteger<T> => T.IsZero(flag & ~mask);

    public static bool HasAnyFlag<T>(T mask, T flags) where T : IBinaryInteger<T> => !T.IsZero(mask & flags);

    /// <summary>
    /// Returns a number of bits, beginning at the given one. If the amount is the largest int, all remaining bits are returned.
    /// </summary>
    public static T GetBits<T>(T n, int amount, int offset) where T : IBinaryInteger<T>
    {
        if (offset == WholeWidth) return T.Zero;
        var shifted = n >> offset;
        return amount == WholeWidth ? shifted : shifted & ~(~T.Zero << amount);
    }

    /// <summary>Returns the binary digits, padded with zeros to at least 32.</summary>
    public static string ToBinaryString(short n) => Convert.ToString(n, 2).PadLeft(32, '0');

    /// <summary>Returns the binary digits, padded with zeros to at least 32.</summary>
    public static string ToBinaryString(int n) => Convert.ToString(n, 2).PadLeft(32, '0');

    /// <summary>Returns the binary digits, padded with zeros to at least 32.</summary>
    public static string ToBinaryString(uint n) => ToBinaryString((long)n);

    /// <summary>Returns the binary digits, padded with zeros to at least 32.</summary>
    public static string ToBinaryString(long n) => Convert.ToString(n, 2).PadLeft(32, '0');

    public static string ToAbbreviatedString(int n) => ToAbbreviatedString(n, NumberAbbreviation.Common);
    public static string ToAbbreviatedString(float n) => ToAbbreviatedString(n, NumberAbbreviation.Common);
    public static string ToAbbreviatedString(double n) => ToAbbreviatedString(n, NumberAbbreviation.Common);
    public static string ToAbbreviatedString(int n, IReadOnlyList<NumberAbbreviation> abbreviations) => NumberAbbreviationExtensions.Format(abbreviations, n);
    public static string ToAbbreviatedString(float n, IReadOnlyList<NumberAbbreviation> abbreviations) => NumberAbbreviationExtensions.Format(abbreviations, n);
    public static string ToAbbreviatedString(double n, IReadOnlyList<NumberAbbreviation> abbreviations) => NumberAbbreviationExtensions.Format(abbreviations, n);

    /// <summary>
    /// Returns the number of decimal digits of a positive number. Above 16,777,216, the result is one too high for numbers just below a
    /// power of ten.
    /// </summary>
    public static int Digits(int n) => (int)MathF.Floor(MathF.Log10(n) + 1);

    /// <summary>Returns all divisors. Each small divisor is followed by its counterpart.</summary>
    public static IEnumerable<uint> Factors(uint n)
    {
        for (uint x = 1; (ulong)x * x <= n; x++)
        {
            if (n % x != 0) continue;
            yield return x;
            if (n / x != x) yield return n / x;
        }
    }

    public static int ClosestPowerOfTwo(int value)
    {
        int next = NextPowerOfTwo(value), previous = next >> 1;
        return value - previous < next - value ? previous : next;
    }

    public static bool IsPowerOfTwo(int value) => (value & (value - 1)) == 0;

    /// <summary>Returns the next power of two, or the number itself if it is one.</summary>
    public static int NextPowerOfTwo(int value) => value <= 0 ? 0 : (int)BitOperations.RoundUpToPowerOf2((uint)value);

    public static ushort FloatToHalf(float value) => BitConverter.HalfToUInt16Bits((Half)value);

    public static float HalfToFloat(ushort value) => (float)BitConverter.UInt16BitsToHalf(value);
}
