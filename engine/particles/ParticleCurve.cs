using System.Numerics;

namespace Engine;

/// <summary>
/// Values over a particle's life, in a fixed number of steps, so that only a few different sizes and colours have to be drawn.
/// </summary>
internal sealed class ParticleCurve(AnimationKeys keys, int steps)
{
    private readonly float[] _values = Sample(keys, steps, Vector4.One).Select(v => v.X).ToArray();

    public float At(float part) => _values[Math.Clamp((int)(part * _values.Length), 0, _values.Length - 1)];

    public static Colour[] Colours(AnimationKeys keys, Colour tint, int steps) => keys.List.Length == 0 ? [tint]
        : Sample(keys, steps, Vector4.One).Select(v => new Colour(v.X, v.Y, v.Z) * tint).ToArray();

    private static IEnumerable<Vector4> Sample(AnimationKeys curve, int steps, Vector4 without)
    {
        var keys = curve.List;
        for (int i = 0; i < steps; i++)
        {
            float at = (i + 0.5f) / steps;
            int next = Array.FindIndex(keys, k => k.At > at);
            if (keys.Length == 0) yield return without;
            else if (next == 0) yield return keys[0].Value;
            else if (next < 0) yield return keys[^1].Value;
            else yield return Vector4.Lerp(keys[next - 1].Value, keys[next].Value, (at - keys[next - 1].At) / (keys[next].At - keys[next - 1].At));
        }
    }
}

/// <summary>The part of a transform that matters for a flat picture.</summary>
internal readonly record struct ParticleFrame(Vector2 Origin, Vector2 Right, Vector2 Up, float Scale)
{
    public static ParticleFrame Of(Transform transform)
    {
        var origin = Flat(transform.ToWorld(Vector3.Zero));
        var right = Flat(transform.WayToWorld(Vector3.UnitX));
        return new ParticleFrame(origin, right, Flat(transform.WayToWorld(Vector3.UnitY)), right.Length());
    }

    public Vector2 ToWorld(Vector2 point) => Origin + Turn(point);

    public Vector2 Turn(Vector2 way) => Right * way.X + Up * way.Y;

    private static Vector2 Flat(Vector3 v) => new(v.X, v.Y);
}
