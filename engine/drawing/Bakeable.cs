using SkiaSharp;

namespace Engine;

/// <summary>
/// Identifies an image by its source, its size in device pixels and its look. A <see cref="Scale"/> above 0 is for sources with borders,
/// which keep their width at any image size. A picture far wider than the window is baked in vertical strips only: <see cref="Strip"/>
/// counts them from 1, and 0 is the whole picture. <see cref="Turn"/> is the rotation of a flying sprite, counted in steps of which <see
/// cref="Turns"/> make a full circle.
/// </summary>
internal readonly record struct ImageKey(Bakeable Source, int Width, int Height, float Scale = 0, bool IsMirrored = false, uint Tint = ~0u, uint Flash = 0, int Strip = 0, int Turn = 0)
{
    public const int StripWidth = 512, Turns = 64;

    private const int SmallPixels = 4096, LargePixels = 100_000, Coarseness = 8;

    /// <summary>Whether the image is as small as a coin. Drawing such an image takes less time than stretching another one.</summary>
    public bool IsSmall => Width * Height <= SmallPixels;

    /// <summary>Whether the image is as large as the background of a page. Never true for sources with borders.</summary>
    public bool IsLarge => Scale == 0 && Width * Height >= LargePixels;

    /// <summary>The same image in a size so small that it is drawn within a few milliseconds.</summary>
    public ImageKey Coarse => new(Source, Math.Max(1, Width / Coarseness), Math.Max(1, Height / Coarseness));

    public bool SameBordersAs(in ImageKey other) => Scale == other.Scale && Height == other.Height;
}

/// <summary>A source of images that are drawn once for each size and look, and then only copied.</summary>
public abstract class Bakeable
{
    /// <summary>
    /// The largest available image without tint or rotation. It is stretched for the few frames until a new size has settled.
    /// </summary>
    internal BakedImage? Spare { get; set; }

    internal ImageKey SpareKey { get; set; }

    /// <summary>Returns the space that shadows and rims need around the wanted size, in device pixels.</summary>
    internal virtual SKRectI Margins(float scale) => default;

    /// <summary>
    /// Returns whether drawing takes so long that the <see cref="Baker"/> does it in the background, unless the image is needed at once.
    /// </summary>
    internal virtual bool IsCostly(in ImageKey key) => false;

    /// <summary>
    /// Whether drawing is so quick that the source needs no <see cref="Spare"/> image: until its image has been made, it is drawn again in
    /// each frame.
    /// </summary>
    internal virtual bool IsQuick => false;

    /// <summary>Draws the image at the origin, in device pixels. Costly images may be drawn on several threads at the same time.</summary>
    internal abstract void Bake(SKCanvas canvas, in ImageKey key);
}
