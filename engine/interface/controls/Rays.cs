namespace Engine;

/// <summary>Beams of light that turn slowly about the middle of the rectangle and reach to its nearer edges.</summary>
public sealed class Rays : Graphic
{
    /// <summary>How many beams.</summary>
    [Authored(Min = 1)]
    public int Count { get; set; } = 14;

    /// <summary>Full turns a minute; negative ones go the other way.</summary>
    [Authored]
    public float Speed { get; set; } = 1;

    protected override void OnReset() => CatchesPointer = false;

    protected internal override void Draw(Painter painter, in Rect area, float alpha)
    {
        float turn = (float)(Clock.RealSeconds * Speed / 60 % 1);
        if (Colour.A * alpha > 0) painter.DrawRays(area.Centre, Math.Min(area.Width, area.Height) / 2, Count, turn, Colour.WithAlpha(Colour.A * alpha));
    }
}
