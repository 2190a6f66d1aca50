using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Shows a sprite in the world, its pivot on the object's position.</summary>
public sealed class SpriteView : WorldDrawable
{
    /// <summary>A picture of the art; nothing is drawn without one.</summary>
    [Authored]
    public Sprite? Sprite { get; set; }

    /// <summary>Covers the sprite as far as its alpha goes: a hit's flash.</summary>
    [Authored]
    public Colour Flash { get; set; } = Colour.Clear;

    /// <summary>Swaps left and right, on top of what the transform does.</summary>
    [Authored]
    public bool IsFlipped { get; set; }

    /// <summary>Stands side by side with copies of itself as far as the camera sees: landscapes that scroll.</summary>
    [Authored]
    public bool Repeats { get; set; }

    /// <summary>Grows in width, a tenth at a time, where the camera sees more than the whole picture, whose pivot is its middle: what hangs into both corners of a view.</summary>
    [Authored]
    public bool Spans { get; set; }

    /// <summary>Tells this picture and its place from any others.</summary>
    internal ulong Looks => ChangedTiles.Mix(ChangedTiles.Mix(PlaceLooks, (ulong)RuntimeHelpers.GetHashCode(Sprite)), (ulong)Colour.Bits << 32 | Flash.Bits) + (IsFlipped ? 1u : 0);

    protected override Rect Area
    {
        get
        {
            if (Sprite == null) return default;
            if (Repeats || Spans) return new Rect(-1e6f, -Sprite.Pivot.Y, 2e6f, Sprite.Size.Y);
            // Wide enough for both directions.
            float reach = Math.Max(Sprite.Pivot.X, Sprite.Size.X - Sprite.Pivot.X);
            return new Rect(-reach, -Sprite.Pivot.Y, 2 * reach, Sprite.Size.Y);
        }
    }

    protected override void Draw(Painter painter, bool isMirrored)
    {
        if (Sprite == null) return;
        isMirrored ^= IsFlipped;
        var (size, pivot) = (Sprite.Size, Sprite.Pivot);
        float left = isMirrored ? pivot.X - size.X : -pivot.X;
        if (!Repeats)
        {
            var seen = painter.VisibleArea;
            float wider = Spans ? Math.Max(1, MathF.Ceiling(20 * Math.Max(-seen.X, seen.Right) / size.X) / 10) : 1;
            painter.DrawFlying(Sprite, new Rect(left * wider, -pivot.Y, size.X * wider, size.Y), Colour, isMirrored, Flash);
            return;
        }
        // A land without its sky or its ground would flash: what has no image of any size isn't waited for.
        bool bakesAtOnce = painter.BakesAtOnce;
        painter.BakesAtOnce |= Sprite.Spare == null;
        DrawRow(painter, Sprite, left, Colour, isMirrored, Flash);
        painter.BakesAtOnce = bakesAtOnce;
    }

    /// <summary>Draws a picture side by side with copies of itself as far as one sees.</summary>
    /// <param name="painter">Its origin lies at the picture's pivot.</param>
    /// <param name="sprite">The picture.</param>
    /// <param name="left">Where one of the copies begins.</param>
    /// <param name="colour">Multiplies its own.</param>
    /// <param name="isMirrored">Left and right are swapped.</param>
    /// <param name="flash">Covers it as far as its alpha goes.</param>
    public static void DrawRow(Painter painter, Sprite sprite, float left, Colour colour, bool isMirrored = false, Colour flash = default)
    {
        var seen = painter.VisibleArea;
        // Copies that are whole pixels wide meet without a gap.
        float step = painter.ToWholePixels(sprite.Size.X);
        for (float x = left + MathF.Floor((seen.X - left) / step) * step; x < seen.Right; x += step)
            painter.DrawSprite(sprite, new Rect(x, -sprite.Pivot.Y, sprite.Size.X, sprite.Size.Y), colour, isMirrored, flash);
    }
}
