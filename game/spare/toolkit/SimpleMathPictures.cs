public static partial class SimpleMath
{
    /// <summary>Converts one component of a colour from the gamma space, in which screens store it, to the linear space.</summary>
    public static float GammaToLinearSpace(float value) => value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);

    public static float LinearToGammaSpace(float value) => value <= 0.0031308f ? value * 12.92f : 1.055f * MathF.Pow(value, 1 / 2.4f) - 0.055f;

    /// <summary>Returns the colour of a glowing body at a temperature from 1,000 to 40,000 kelvin.</summary>
    public static Colour CorrelatedColorTemperatureToRGB(float kelvin)
    {
        float t = Clamp(kelvin, 1000, 40000) / 100;
        float red = t <= 66 ? 255 : 329.69873f * MathF.Pow(t - 60, -0.13320476f);
        float green = t <= 66 ? 99.470803f * MathF.Log(t) - 161.11957f : 288.12217f * MathF.Pow(t - 60, -0.075514846f);
        float blue = t >= 66 ? 255 : t <= 19 ? 0 : 138.51773f * MathF.Log(t - 10) - 305.0448f;
        return new Colour(Clamp01(red / 255), Clamp01(green / 255), Clamp01(blue / 255));
    }

    /// <summary>Returns smooth noise between about 0 and 1. At whole coordinates, it is exactly 0.5.</summary>
    public static float PerlinNoise(float x, float y)
    {
        int column = FloorToInt(x), row = FloorToInt(y);
        x -= column;
        y -= row;
        float u = Fade(x), v = Fade(y);
        float upper = LerpUnclamped(Slope(column, row, x, y), Slope(column + 1, row, x - 1, y), u);
        float lower = LerpUnclamped(Slope(column, row + 1, x, y - 1), Slope(column + 1, row + 1, x - 1, y - 1), u);
        return LerpUnclamped(upper, lower, v) * 0.5f + 0.5f;

        static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);
    }

    /// <summary>
    /// Returns the influence of a grid point, whose gradient has one of eight directions. The direction depends only on the point's
    /// coordinates.
    /// </summary>
    private static float Slope(int column, int row, float x, float y)
    {
        uint hash = unchecked((uint)column * 0x9E3779B1 ^ (uint)row * 0x85EBCA77);
        hash = unchecked((hash ^ hash >> 15) * 0xC2B2AE3D);
        return (hash >> 29) switch
        {
            0 => x + y,
            1 => x - y,
            2 => -x + y,
            3 => -x - y,
            4 => x,
            5 => -x,
            6 => y,
            _ => -y,
        };
    }
}
