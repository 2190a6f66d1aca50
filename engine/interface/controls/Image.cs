namespace Engine;

/// <summary>Shows a sprite. If it has borders, they keep their width when it is stretched.</summary>
public class Image : Graphic, ILayoutContent
{
    private Sprite? _sprite;

    /// <summary>Sprite to show; without one nothing is drawn.</summary>
    [Authored]
    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            if (_sprite == value) return;
            bool isResized = _sprite?.Size != value?.Size;
            _sprite = value;
            if (isResized) ContentResized();
        }
    }

    /// <summary>Part of the sprite that is visible, from 0 to 1.</summary>
    [Authored(Min = 0, Max = 1)]
    public float FillAmount { get; set; } = 1;

    /// <summary>Side from which the sprite fills.</summary>
    [Authored]
    public FillFrom FillFrom { get; set; }

    /// <summary>Whether the sprite keeps its proportions, centred in the rectangle.</summary>
    [Authored]
    public bool KeepsAspect { get; set; }

    /// <summary>
    /// Whether the sprite keeps its proportions and covers the whole rectangle. A mask above the object can cut off what extends beyond it.
    /// </summary>
    [Authored]
    public bool Covers { get; set; }

    /// <summary>
    /// Whether the pivot of a sprite that keeps its proportions is on the middle of the rectangle's lower edge. A hero's feet then stay in
    /// place, however far the weapon reaches.
    /// </summary>
    [Authored]
    public bool StandsOnPivot { get; set; }

    public float MeasureContent(int axis) => _sprite is { Border: var border } && border == default ? _sprite.Size[axis] : 0;

    protected internal override void Draw(Painter painter, in Rect area, float alpha)
    {
        var colour = Colour.WithAlpha(Colour.A * alpha);
        if (_sprite == null || colour.A <= 0) return;
        if (_sprite.Border != default && FillAmount >= 1) painter.DrawSliced(_sprite, area, colour);
        else painter.DrawFilled(_sprite, KeepsAspect || Covers ? Fit(area, _sprite) : area, FillFrom, FillAmount, colour);
    }

    private Rect Fit(in Rect area, Sprite sprite)
    {
        var size = sprite.Size;
        float across = area.Width / size.X, upright = area.Height / size.Y, scale = Covers ? Math.Max(across, upright) : Math.Min(across, upright);
        var rect = Rect.Around(area.Centre, size.X * scale, size.Y * scale);
        return StandsOnPivot ? rect with { X = area.Centre.X - sprite.Pivot.X * scale, Y = area.Bottom - sprite.Pivot.Y * scale } : rect;
    }
}

/// <summary>A plain box of its colour.</summary>
public sealed class Box : Image
{
    /// <summary>Radius of the corners.</summary>
    [Authored(Min = 0)]
    public float Radius { get; set; }

    protected internal override void Draw(Painter painter, in Rect area, float alpha)
    {
        if (Colour.A * alpha <= 0) return;
        var (from, amount) = (FillFrom, FillAmount);
        var box = from switch
        {
            FillFrom.Left => area with { Width = area.Width * amount },
            FillFrom.Right => area with { X = area.Right - area.Width * amount, Width = area.Width * amount },
            FillFrom.Top => area with { Height = area.Height * amount },
            _ => area with { Y = area.Bottom - area.Height * amount, Height = area.Height * amount },
        };
        var colour = Colour.WithAlpha(Colour.A * alpha);
        if (amount >= 1 || Radius <= 0)
        {
            painter.DrawBox(box, colour, Radius);
            return;
        }
        // Clips the whole box, so that the corners are the same as when it is full.
        painter.PushClip(box);
        painter.DrawBox(area, colour, Radius);
        painter.Pop();
    }
}
