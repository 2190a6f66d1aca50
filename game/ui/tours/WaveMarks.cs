namespace Stellan.Beta;

/// <summary>A mark for each wave of a battle; the last one is red. Those that have begun are filled.</summary>
public sealed class WaveMarks : ProgressBar
{
    private static readonly Sprite Mark = Sprite.Find("icons/mark");
    private static readonly Colour Begun = Palette.Find("Progress"), Ahead = Palette.Find("Well"), Last = Palette.Find("Foe");

    protected override void Draw(Painter painter, in Rect area, float alpha)
    {
        int count = (int)Max;
        if (count < 1) return;
        float step = Math.Min(area.Width / count, area.Height);
        for (int i = 0; i < count; i++)
        {
            var colour = i == count - 1 ? Last : i <= Value ? Begun : Ahead;
            var place = Rect.Around(new System.Numerics.Vector2(area.X + (i + 0.5f) * step, area.Centre.Y), step, step);
            painter.DrawSprite(Mark, place, colour.WithAlpha(alpha * (i <= Value ? 1 : 0.75f)));
        }
    }
}
