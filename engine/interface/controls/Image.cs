using System.Numerics;

namespace Engine;

/// <summary>A picture of the game's art, or a plain box where there is none. One with borders keeps them when stretched.</summary>
public sealed class Image : Graphic, ILayoutContent
{
    private Sprite? _sprite;

    /// <summary>The art to show; without it the rectangle is filled with the colour.</summary>
    [Authored]
    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            if (_sprite == value) return;
            bool resizes = _sprite?.Size != value?.Size && Shape is { } shape && (shape.Size.X == 0 || shape.Size.Y == 0);
            _sprite = value;
            if (resizes) Layout.Invalidate();
        }
    }

    /// <summary>How much of it is visible, from 0 to 1.</summary>
    [Authored(Min = 0, Max = 1)]
    public float FillAmount { get; set; } = 1;

    /// <summary>The side from which it fills.</summary>
    [Authored]
    public FillFrom FillFrom { get; set; }

    /// <summary>The picture keeps its proportions, centred in the rectangle.</summary>
    [Authored]
    public bool KeepsAspect { get; set; }

    /// <summary>Rounds the corners of a plain box.</summary>
    [Authored(Min = 0)]
    public float Radius { get; set; }

    public float MeasureContent(int axis) => _sprite is { Border: var border } && border == default ? _sprite.Size[axis] : 0;

    protected internal override void Draw(Painter painter, in Rect area, float alpha)
    {
        var colour = Colour.WithAlpha(Colour.A * alpha);
        if (colour.A <= 0) return;
        if (_sprite == null) DrawBox(painter, area, colour);
        else if (_sprite.Border != default && FillAmount >= 1) painter.DrawSliced(_sprite, area, colour);
        else painter.DrawFilled(_sprite, KeepsAspect ? Fit(area, _sprite.Size) : area, FillFrom, FillAmount, colour);
    }

    private void DrawBox(Painter painter, in Rect area, Colour colour)
    {
        var box = FillFrom switch
        {
            FillFrom.Left => area with { Width = area.Width * FillAmount },
            FillFrom.Right => area with { X = area.Right - area.Width * FillAmount, Width = area.Width * FillAmount },
            FillFrom.Top => area with { Height = area.Height * FillAmount },
            _ => area with { Y = area.Bottom - area.Height * FillAmount, Height = area.Height * FillAmount },
        };
        painter.DrawBox(box, colour, Radius);
    }

    private static Rect Fit(in Rect area, Vector2 size)
    {
        float scale = Math.Min(area.Width / size.X, area.Height / size.Y);
        return Rect.Around(area.Centre, size.X * scale, size.Y * scale);
    }
}
