// The trigonometric functions use radians, and the functions for angles use degrees.
public static partial class SimpleMath
{
    private const float FullTurn = 360;

    /// <summary>Returns the absolute value. The smallest int has none, and is returned unchanged.</summary>
    public static int Abs(int value) => value < 0 ? unchecked(-value) : value;

    /// <summary>Returns the absolute value. The smallest long has none, and is returned unchanged.</summary>
    public static long Abs(long value) => value < 0 ? unchecked(-value) : value;

    public static float Abs(float value) => MathF.Abs(value);
    public static double Abs(double value) => Math.Abs(value);
    public static Vector2 Abs(Vector2 value) => Vector2.Abs(value);
    public static Vector3 Abs(Vector3 value) => Vector3.Abs(value);
    public static Vector4 Abs(Vector4 value) => Vector4.Abs(value);
    public static Vector2Int Abs(Vector2Int value) => new(Abs(value.X), Abs(value.Y));
    public static Vector3Int Abs(Vector3Int value) => new(Abs(value.X), Abs(value.Y), Abs(value.Z));

    /// <summary>Returns 1 for positive values and for 0, and -1 for negative ones.</summary>
    public static float Sign(float value) => value >= 0 ? 1 : -1;

    public static int Sign(double value) => Math.Sign(value);

    /// <summary>
    /// Limits the value to a range. If the lower limit is above the upper one, values below the lower limit become the lower one, and all
    /// others are limited by the upper one.
    /// </summary>
    public static int Clamp(int value, int valueMin, int valueMax) => value < valueMin ? valueMin : value > valueMax ? valueMax : value;

    /// <summary>
    /// Limits the value to a range. If the lower limit is above the upper one, values below the lower limit become the lower one, and all
    /// others are limited by the upper one.
    /// </summary>
    public static float Clamp(float value, float min, float max) => value < min ? min : value > max ? max : value;

    /// <summary>Limits the value to a range. Throws if the lower limit is above the upper one.</summary>
    public static uint Clamp(uint value, uint valueMin, uint valueMax) => Math.Clamp(value, valueMin, valueMax);

    /// <summary>Limits the value to a range. Throws if the lower limit is above the upper one.</summary>
    public static long Clamp(long value, long valueMin, long valueMax) => Math.Clamp(value, valueMin, valueMax);

    /// <summary>Limits the value to a range. Throws if the lower limit is above the upper one.</summary>
    public static ulong Clamp(ulong value, ulong valueMin, ulong valueMax) => Math.Clamp(value, valueMin, valueMax);

    /// <summary>Limits the value to a range. Throws if the lower limit is above the upper one.</summary>
    public static double Clamp(double value, double min, double max) => Math.Clamp(value, min, max);

    public static float Clamp01(float value) => Clamp(value, 0, 1);
    public static double Clamp01(double value) => Clamp(value, 0, 1);

    public static T Sin<T>(T value) where T : IFloatingPointIeee754<T> => T.Sin(value);
    public static T Cos<T>(T value) where T : IFloatingPointIeee754<T> => T.Cos(value);
    public static T Tan<T>(T value) where T : IFloatingPointIeee754<T> => T.Tan(value);
    public static T Asin<T>(T value) where T : IFloatingPointIeee754<T> => T.Asin(value);
    public static T Acos<T>(T value) where T : IFloatingPointIeee754<T> => T.Acos(value);
    public static T Atan<T>(T value) where T : IFloatingPointIeee754<T> => T.Atan(value);
    public static T Sqrt<T>(T value) where T : IFloatingPointIeee754<T> => T.Sqrt(value);
    public static T Pow<T>(T value, T power) where T : IFloatingPointIeee754<T> => T.Pow(value, power);
    public static T Exp<T>(T power) where T : IFloatingPointIeee754<T> => T.Exp(power);
    public static T Log<T>(T value) where T : IFloatingPointIeee754<T> => T.Log(value);
    public static T Log10<T>(T value) where T : IFloatingPointIeee754<T> => T.Log10(value);

    /// <summary>Returns the logarithm to the base <paramref name="power"/>.</summary>
    public static float Log(float value, float power) => (float)Math.Log(value, power);

    /// <summary>Returns the logarithm to the base <paramref name="power"/>.</summary>
    public static double Log(double value, double power) => Math.Log(value, power);

    public static T Ceil<T>(T value) where T : IFloatingPointIeee754<T> => T.Ceiling(value);
    public static Vector2 Ceil(Vector2 value) => new(MathF.Ceiling(value.X), MathF.Ceiling(value.Y));
    public static Vector3 Ceil(Vector3 value) => new(MathF.Ceiling(value.X), MathF.Ceiling(value.Y), MathF.Ceiling(value.Z));
    public static Vector4 Ceil(Vector4 value) => new(MathF.Ceiling(value.X), MathF.Ceiling(value.Y), MathF.Ceiling(value.Z), MathF.Ceiling(value.W));
    public static T Floor<T>(T value) where T : IFloatingPointIeee754<T> => T.Floor(value);
    public static Vector2 Floor(Vector2 value) => new(MathF.Floor(value.X), MathF.Floor(value.Y));
    public static Vector3 Floor(Vector3 value) => new(MathF.Floor(value.X), MathF.Floor(value.Y), MathF.Floor(value.Z));
    public static Vector4 Floor(Vector4 value) => new(MathF.Floor(value.X), MathF.Floor(value.Y), MathF.Floor(value.Z), MathF.Floor(value.W));

    /// <summary>Rounds to the nearest whole number, and halves to the nearest even one.</summary>
    public static T Round<T>(T value) where T : IFloatingPointIeee754<T> => T.Round(value);

    public static Vector2 Round(Vector2 value) => new(MathF.Round(value.X), MathF.Round(value.Y));
    public static Vector3 Round(Vector3 value) => new(MathF.Round(value.X), MathF.Round(value.Y), MathF.Round(value.Z));
    public static Vector4 Round(Vector4 value) => new(MathF.Round(value.X), MathF.Round(value.Y), MathF.Round(value.Z), MathF.Round(value.W));

    public static int RoundToInt(float value) => (int)MathF.Round(value);
    public static Vector2Int RoundToInt(Vector2 value) => new(RoundToInt(value.X), RoundToInt(value.Y));
    public static Vector3Int RoundToInt(Vector3 value) => new(RoundToInt(value.X), RoundToInt(value.Y), RoundToInt(value.Z));
    public static int CeilToInt(float value) => (int)MathF.Ceiling(value);
    public static Vector2Int CeilToInt(Vector2 value) => new(CeilToInt(value.X), CeilToInt(value.Y));
    public static Vector3Int CeilToInt(Vector3 value) => new(CeilToInt(value.X), CeilToInt(value.Y), CeilToInt(value.Z));
    public static int FloorToInt(float value) => (int)MathF.Floor(value);
    public static Vector2Int FloorToInt(Vector2 value) => new(FloorToInt(value.X), FloorToInt(value.Y));
    public static Vector3Int FloorToInt(Vector3 value) => new(FloorToInt(value.X), FloorToInt(value.Y), FloorToInt(value.Z));

    public static float Lerp(float current, float target, float normalizedTime) => current + (target - current) * Clamp01(normalizedTime);
    public static float LerpUnclamped(float current, float target, float normalizedTime) => current + (target - current) * normalizedTime;

    /// <summary>Returns the position of the value between a and b, from 0 to 1; 0 if both are equal.</summary>
    public static float InverseLerp(float a, float b, float value) => a == b ? 0 : Clamp01((value - a) / (b - a));

    /// <summary>
    /// Maps a value from the first range to the second one. Values outside the first range are mapped to values outside the second one.
    /// </summary>
    public static float Remap(float value, float min1, float max1, float min2, float max2) => (value - min1) * (max2 - min2) / (max1 - min1) + min2;

    /// <summary>Returns the value modulo the length, so that it starts again at 0 after each length.</summary>
    public static float Repeat(float t, float length) => Clamp(t - MathF.Floor(t / length) * length, 0, length);

    /// <summary>Returns a value that rises to the length and falls back to 0, again and again.</summary>
    public static float PingPong(float t, float length) => length - Abs(Repeat(t, 2 * length) - length);

    /// <summary>Returns the shortest difference between two angles, above -180 and up to 180 degrees.</summary>
    public static float DeltaAngle(float current, float target)
    {
        float delta = Repeat(target - current, FullTurn);
        return delta > FullTurn / 2 ? delta - FullTurn : delta;
    }

    /// <summary>Interpolates between two angles in the shorter direction. The result may be outside a full turn.</summary>
    public static float LerpAngle(float current, float target, float normalizedTime) => current + DeltaAngle(current, target) * Clamp01(normalizedTime);

    public static float MoveTowards(float current, float target, float maxDelta) =>
        Abs(target - current) <= maxDelta ? target : current + Sign(target - current) * maxDelta;

    public static float MoveTowardsAngle(float current, float target, float maxDelta)
    {
        float delta = DeltaAngle(current, target);
        return -maxDelta < delta && delta < maxDelta ? target : MoveTowards(current, current + delta, maxDelta);
    }
}
