namespace Corvane.Halcyte.Components;

/// <summary>Covers a battle between two of its pages with the land's own sky: only what stands before it comes and goes. Before the first land it is plain.</summary>
public sealed class LandCover : WorldDrawable
{
    private const float Everywhere = 1e6f;

    private Sprite? _picture;
    private Vector2 _place;
    private float _scale = 1;

    /// <summary>The farthest picture of the land. It moves with the camera; the last one stays until the next land is there.</summary>
    public SpriteView? Sky { get; set; }

    protected override Rect Area => new(-Everywhere, -Everywhere, 2 * Everywhere, 2 * Everywhere);

    protected override void Draw(Painter painter, bool isMirrored)
    {
        if (Sky is { Exists: true, Sprite: { } picture })
        {
            var distance = Sky.Transform.ToWorld(Vector3.Zero) - Transform.ToWorld(Vector3.Zero);
            (_picture, _place, _scale) = (picture, new Vector2(distance.X, -distance.Y), Sky.Transform.WorldScale.Y);
        }
        if (_picture == null)
        {
            painter.Clear(Colour);
            return;
        }
        painter.Push(_place, _scale);
        SpriteView.DrawRow(painter, _picture, -_picture.Pivot.X, Engine.Colour.White.WithAlpha(Colour.A));
        painter.Pop();
    }
}
