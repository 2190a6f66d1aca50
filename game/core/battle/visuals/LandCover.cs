namespace Corvane.Halcyte.Components;

/// <summary>
/// Covers the picture between two battles with the landscape's own sky, so that only the nearer layers appear and disappear. Before the
/// first landscape it is a plain colour.
/// </summary>
public sealed class LandCover : WorldDrawable
{
    private const float Everywhere = 1e6f;

    private Sprite? _picture;
    private Vector2 _place;
    private float _scale = 1;

    /// <summary>
    /// Farthest layer of the landscape. It moves with the camera, and the last one stays until the next landscape is ready.
    /// </summary>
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
