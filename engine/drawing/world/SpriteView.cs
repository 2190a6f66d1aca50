using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Shows a sprite in the world, with its pivot on the object's position.</summary>
public sealed class SpriteView : WorldDrawable
{
    /// <summary>Sprite to show; nothing is drawn without one.</summary>
    [Authored]
    public Sprite? Sprite { get; set; }

    /// <summary>Colour that covers the sprite, as strongly as its alpha: the flash of a hit.</summary>
    [Authored]
    public Colour Flash { get; set; } = Colour.Clear;

    /// <summary>Whether left and right are swapped, in addition to what the transform does.</summary>
    [Authored]
    public bool IsFlipped { get; set; }

    /// <summary>Whether the sprite is repeated side by side across the camera's whole view, as in scrolling landscapes.</summary>
    [Authored]
    public bool Repeats { get; set; }

    /// <summary>
    /// Whether the sprite is widened, in steps of a tenth, if the camera's view is wider: for art that hangs into both corners of a view.
    /// The pivot must be in the sprite's middle.
    /// </summary>
    [Authored]
    public bool Spans { get; set; }

    /// <summary>Hash of the sprite, its looks and its position.</summary>
    internal ulong Looks => ChangedTiles.Mix(ChangedTiles.Mix(PlaceLooks, (ulong)RuntimeHelpers.GetHashCode(Sprite)), (ulong)Colour.Bits << 32 | Flash.Bits) + (IsFlipped ? 1u : 0);

    protected override Rect Area
    {
        get
        {
            if (Sprite == null) return default;
            if (Repeats || Spans) return new Rect(-1e6f, -Sprite.Pivot.Y, 2e6f, Sprite.Size.Y);
            // Wide enough for the sprite and its mirror image.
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
        // A layer without an image of any size is drawn at once, because the land would flash if its sky or ground were missing for some
        // frames.
        bool bakesAtOnce = painter.BakesAtOnce;
        painter.BakesAtOnce |= Sprite.Spare == null;
        DrawRow(painter, Sprite, left, Colour, isMirrored, Flash);
        painter.BakesAtOnce = bakesAtOnce;
    }

    /// <summary>Draws a sprite side by side with copies of itself, across the whole visible width.</summary>
    /// <param name="painter">Painter whose origin is at the sprite's pivot.</param>
    /// <param name="sprite">Sprite to repeat.</param>
    /// <param name="left">Left edge of one of the copies.</param>
    /// <param name="colour">Colour by which the sprite's own colours are multiplied.</param>
    /// <param name="isMirrored">Whether left and right are swapped.</param>
    /// <param name="flash">Colour that covers the sprite, as strongly as its alpha.</param>
    public static void DrawRow(Painter painter, Sprite sprite, float left, Colour colour, bool isMirrored = false, Colour flash = default)
    {
        var seen = painter.VisibleArea;
        // Copies that are whole pixels wide meet without a gap.
        float step = painter.ToWholePixels(sprite.Size.X);
        for (float x = left + MathF.Floor((seen.X - left) / step) * step; x < seen.Right; x += step)
            painter.DrawSprite(sprite, new Rect(x, -sprite.Pivot.Y, sprite.Size.X, sprite.Size.Y), colour, isMirrored, flash);
    }
}
