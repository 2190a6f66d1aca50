using System.Numerics;

namespace Engine;

/// <summary>
/// Base class of components that are drawn in the world with their object's transform. Subclasses draw in their own units, around the
/// object's position; this class applies rotation and scale, and calculates the bounds.
/// </summary>
public abstract class WorldDrawable : Component, IWorldDrawable
{
    private const float Upright = 1e-4f;

    private Vector3 _origin;
    private Vector2 _right, _up;

    /// <summary>Layer of the drawable: higher ones cover lower ones, whatever their order.</summary>
    [Authored]
    public int Layer { get; set; }

    /// <summary>Order within the layer: higher values cover lower ones.</summary>
    [Authored]
    public int Order { get; set; }

    /// <summary>Colour by which the art's own colours are multiplied; its alpha is the opacity.</summary>
    [Authored]
    public Colour Colour { get; set; } = Colour.White;

    public Vector3 Place
    {
        get
        {
            _origin = Transform.ToWorld(Vector3.Zero);
            var (right, up) = (Transform.WayToWorld(Vector3.UnitX), Transform.WayToWorld(Vector3.UnitY));
            (_right, _up) = (new Vector2(right.X, right.Y), new Vector2(up.X, up.Y));
            return _origin;
        }
    }

    public Rect Bounds
    {
        get
        {
            var area = Area;
            var (x1, x2) = (_right * area.X, _right * area.Right);
            // The area has y pointing down, the world up.
            var (y1, y2) = (_up * -area.Y, _up * -area.Bottom);
            var low = Vector2.Min(x1, x2) + Vector2.Min(y1, y2);
            var high = Vector2.Max(x1, x2) + Vector2.Max(y1, y2);
            return Rect.Between(low, high).Move(new Vector2(_origin.X, _origin.Y));
        }
    }

    private protected ulong PlaceLooks => ChangedTiles.Mix(ChangedTiles.Mix(ChangedTiles.Mix(1, _origin.X, _origin.Y), _right.X, _right.Y), _up.X, _up.Y);

    /// <summary>Area that the component covers around its object's position, in its own units with y pointing down.</summary>
    protected abstract Rect Area { get; }

    public void Draw(Painter painter)
    {
        if (Colour.A <= 0) return;
        bool isMirrored = _right.X * _up.Y < _right.Y * _up.X;
        var right = isMirrored ? -_right : _right;
        var at = new Vector2(_origin.X, -_origin.Y);
        bool isUpright = Math.Abs(right.Y) < Upright && Math.Abs(_up.X) < Upright && Math.Abs(right.X - _up.Y) < Upright && right.X > 0;
        if (isUpright) painter.Push(at, right.X);
        else painter.Push(new Matrix3x2(right.X, -right.Y, -_up.X, _up.Y, at.X, at.Y));
        Draw(painter, isMirrored);
        painter.Pop();
    }

    /// <summary>
    /// Draws the component. The origin is the object's position, and y points down. Subclasses swap left and right themselves if <paramref
    /// name="isMirrored"/> is true, so that texts can stay readable.
    /// </summary>
    protected abstract void Draw(Painter painter, bool isMirrored);
}
