using System.Numerics;

namespace Engine;

/// <summary>The only source of random numbers, so that the same seed gives the same game.</summary>
public static class Chance
{
    private static Random _random = new();

    static Chance() => World.Resetting += () => _random = new Random();

    public static void Seed(int seed) => _random = new Random(seed);

    /// <summary>
    /// Returns a random whole number from <paramref name="min"/> up to but not including <paramref name="max"/>; min when the range is
    /// empty.
    /// </summary>
    public static int Int(int min, int max) => max <= min ? min : _random.Next(min, max);

    /// <summary>Returns a random number between both ends, which are included.</summary>
    public static float Float(float min = 0, float max = 1) => min + (max - min) * (_random.Next(0x1000001) / (float)0x1000000);

    /// <summary>Returns a random point within the circle of radius 1.</summary>
    public static Vector2 InCircle()
    {
        float angle = Float(0, MathF.Tau);
        return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * MathF.Sqrt(Float());
    }

    /// <summary>Returns a random point within the sphere of radius 1.</summary>
    public static Vector3 InSphere()
    {
        float z = Float(-1, 1), angle = Float(0, MathF.Tau), r = MathF.Sqrt(1 - z * z);
        return new Vector3(r * MathF.Cos(angle), r * MathF.Sin(angle), z) * MathF.Cbrt(Float());
    }
}
