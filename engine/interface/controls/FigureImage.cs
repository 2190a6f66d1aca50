using System.Numerics;
using Engine.Figures;

namespace Engine;

/// <summary>
/// A figure that moves: as large as its picture at rest, with its feet below the rectangle's middle. Any other picture is
/// shown as an image shows it.
/// </summary>
public sealed class FigureImage : Image
{
    /// <summary>So that figures who do the same don't do it in step.</summary>
    private const double SecondsApart = 0.37;

    /// <summary>Below the feet, in the figure's own units: a robe's hem, the end of a staff.</summary>
    private const float BelowFeet = 12;

    private readonly SeenPose _seen = new();

    /// <summary>What it does, again and again: a clip of its rig.</summary>
    [Authored]
    public string Clip { get; set; } = FigureSheet.Rest;

    protected internal override void Draw(Painter painter, in Rect area, float alpha)
    {
        if (Sprite == null || !FigureSheet.IsStill(Sprite))
        {
            base.Draw(painter, area, alpha);
            return;
        }
        var figure = FigureSheet.Find(Sprite);
        var size = Sprite.Size;
        float scale = Math.Min(area.Width / size.X, area.Height / size.Y);
        // All stand on one line, also those whose weapon hangs lower.
        var feet = new Vector2(area.Centre.X, area.Bottom - BelowFeet * scale);
        double seconds = (Clock.RealSeconds + Owner.Number % 16 * SecondsApart) % figure.ClipOf(Clip).Length;
        figure.Draw(painter, _seen, Clip, (float)seconds, feet, scale / figure.Scale, tint: Colour.WithAlpha(Colour.A * alpha));
    }
}
