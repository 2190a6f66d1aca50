namespace Engine;

/// <summary>Draws rays of light that turn slowly around the middle of the rectangle and reach to its nearer edges.</summary>
public sealed class Rays : Graphic
{
    /// <summary>Number of rays.</summary>
    [Authored(Min = 1)]
    public int Count { get; set; } = 14;

    /// <summary>Full turns per minute; negative values turn the other way.</summary>
    [Authored]
    public float Speed { get; set; } = 1;

    protected override void OnReset() => CatchesPointer = false;

    protected internal override void Draw(Painter painter, in Rect area, float alpha)
    {
        float turn = (float)(Clock.RealSeconds * Speed / 60 % 1);
        if (Colour.A * alpha > 0) painter.DrawRays(area.Centre, Math.Min(area.Width, area.Height) / 2, Count, turn, Colour.WithAlpha(Colour.A * alpha));
    }
}
