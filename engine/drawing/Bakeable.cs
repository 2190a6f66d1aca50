using SkiaSharp;

namespace Engine;

/// <summary>
/// Which image is wanted: of what, how large in device pixels and in which look. A scale above 0 belongs to things
/// with borders that keep their width however large the image is. Of pictures far wider than the window only upright
/// strips are baked, counted from 1; 0 is the whole. What flies is turned by one of the <see cref="Turns"/> of a circle.
/// </summary>
internal readonly record struct ImageKey(Bakeable Source, int Width, int Height, float Scale = 0, bool IsMirrored = false, uint Tint = ~0u, uint Flash = 0, int Strip = 0, int Turn = 0)
{
    public const int StripWidth = 512, Turns = 64;

    private const int SmallPixels = 4096, LargePixels = 100_000, Coarseness = 8;

    /// <summary>As a coin is: it costs less to draw than to stretch.</summary>
    public bool IsSmall => Width * Height <= SmallPixels;

    /// <summary>As a page's ground is. Things with borders are not meant.</summary>
    public bool IsLarge => Scale == 0 && Width * Height >= LargePixels;

    /// <summary>The same thing so small that it is drawn in a few milliseconds.</summary>
    public ImageKey Coarse => new(Source, Math.Max(1, Width / Coarseness), Math.Max(1, Height / Coarseness));

    public bool SameBordersAs(in ImageKey other) => Scale == other.Scale && Height == other.Height;
}

/// <summary>Something whose images are drawn once for each size and look, and then only copied.</summary>
public abstract class Bakeable
{
    /// <summary>The largest plain image at hand, scaled for the few frames until a new size has settled.</summary>
    internal BakedImage? Spare { get; set; }

    internal ImageKey SpareKey { get; set; }

    /// <summary>Room around the wanted size, in device pixels, for shadows and rims.</summary>
    internal virtual SKRectI Margins(float scale) => default;

    /// <summary>Takes so long to draw that the <see cref="Baker"/> does it, if the picture can wait.</summary>
    internal virtual bool IsCostly(in ImageKey key) => false;

    /// <summary>Takes so little time to draw that it needs no stand-in: until its image is made, it is drawn anew in each frame.</summary>
    internal virtual bool IsQuick => false;

    /// <summary>Draws at 0,0 in device pixels. What is costly may be drawn on several threads at a time.</summary>
    internal abstract void Bake(SKCanvas canvas, in ImageKey key);
}
