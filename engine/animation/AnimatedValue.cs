using System.Numerics;

namespace Engine;

/// <summary>Lists the types that animation tracks can move, and how each is converted to numbers.</summary>
internal static class AnimatedValue
{
    private const float Degrees = 180 / MathF.PI;

    private static readonly Dictionary<Type, object> Known = new()
    {
        [typeof(float)] = new AnimatedValue<float>(1, v => new(v), v => v.X),
        [typeof(double)] = new AnimatedValue<double>(1, v => new((float)v), v => v.X),
        [typeof(int)] = new AnimatedValue<int>(1, v => new(v), v => (int)MathF.Floor(v.X + 0.001f)),
        [typeof(Vector2)] = new AnimatedValue<Vector2>(2, v => new(v, 0, 0), v => new(v.X, v.Y)),
        [typeof(Vector3)] = new AnimatedValue<Vector3>(3, v => new(v, 0), v => new(v.X, v.Y, v.Z)),
        [typeof(Vector4)] = new AnimatedValue<Vector4>(4, v => v, v => v),
        [typeof(Colour)] = new AnimatedValue<Colour>(4, v => new(v.R, v.G, v.B, v.A), v => new(v.X, v.Y, v.Z, v.W)),
        [typeof(Quaternion)] = new AnimatedValue<Quaternion>(3, ToDegrees, FromDegrees),
        [typeof(bool)] = new AnimatedValue<bool>(1, v => new(v ? 1 : 0), v => v.X >= 0.5f, bool.Parse),
        [typeof(string)] = new AnimatedValue<string>(0, _ => default, _ => "", text => text),
        [typeof(Sprite)] = new AnimatedValue<Sprite?>(0, _ => default, _ => null, text => text == "" ? null : Sprite.Find(text)),
    };

    public static bool IsKnown(Type type) => Known.ContainsKey(type);

    public static AnimatedValue<T> Of<T>() => (AnimatedValue<T>)Known[typeof(T)];

    private static Quaternion FromDegrees(Vector4 v)
    {
        if (v.X != 0 || v.Y != 0) return Quaternion.CreateFromYawPitchRoll(v.Y / Degrees, v.X / Degrees, v.Z / Degrees);
        var (sin, cos) = MathF.SinCos(v.Z / Degrees / 2);
        return new Quaternion(0, 0, sin, cos);
    }

    private static Vector4 ToDegrees(Quaternion q)
    {
        if (q.X == 0 && q.Y == 0) return new Vector4(0, 0, 2 * MathF.Atan2(q.Z, q.W) * Degrees, 0);
        float pitch = MathF.Asin(Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1));
        float yaw = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
        float roll = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        return new Vector4(pitch, yaw, roll, 0) * Degrees;
    }
}

/// <summary>
/// Converts values of one type to and from <see cref="Numbers"/> numbers; 0 for types that only a text can name, such as sprites. Types
/// that can be read from a text jump from key to key instead of moving smoothly.
/// </summary>
internal sealed class AnimatedValue<T>(int numbers, Func<T, Vector4> toNumbers, Func<Vector4, T> fromNumbers, Func<string, T>? fromText = null)
{
    public int Numbers => numbers;
    public bool IsStepped => fromText != null;
    public Func<T, Vector4> ToNumbers => toNumbers;
    public Func<Vector4, T> FromNumbers => fromNumbers;

    public T FromText(string text) => fromText != null ? fromText(text) : throw new FormatException($"\"{text}\" is no {typeof(T).Name}");
}
