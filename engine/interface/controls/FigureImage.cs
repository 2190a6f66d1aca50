using System.Numerics;
using Engine.Figures;

namespace Engine;

/// <summary>
/// Shows an animated figure, as large as its picture at rest, with its feet below the middle of the rectangle. Any other sprite is shown as
/// in an <see cref="Image"/>.
/// </summary>
public sealed class FigureImage : Image
{
    /// <summary>
    /// Time, in seconds, between the animations of different figures, so that figures with the same clip don't move in step.
    /// </summary>
    private const double SecondsApart = 0.37;

    /// <summary>Space below the feet, in the figure's own units, for a robe's hem or the end of a staff.</summary>
    private const float BelowFeet = 12;

    private readonly SeenPose _seen = new();

    /// <summary>Clip of the figure's rig that is repeated.</summary>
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
        // All figures stand on the same line, even if a weapon hangs lower.
        var feet = new Vector2(area.Centre.X, area.Bottom - BelowFeet * scale);
        double seconds = (Clock.RealSeconds + Owner.Number % 16 * SecondsApart) % figure.ClipOf(Clip).Length;
        figure.Draw(painter, _seen, Clip, (float)seconds, feet, scale / figure.Scale, tint: Colour.WithAlpha(Colour.A * alpha));
    }
}
