using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// An upright rectangle: the corner with the lowest coordinates, and the size. For a <see cref="Painter"/> that
/// corner is the upper left one; where y points up it is the lower left one.
/// </summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;

    /// <summary>The edge with the highest y.</summary>
    public float Bottom => Y + Height;

    public Vector2 Position => new(X, Y);

    public Vector2 Size => new(Width, Height);

    public Vector2 Centre => new(X + Width / 2, Y + Height / 2);

    public static Rect Between(Vector2 a, Vector2 b)
    {
        var (low, high) = (Vector2.Min(a, b), Vector2.Max(a, b));
        return new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    public static Rect Around(Vector2 centre, float width, float height) => new(centre.X - width / 2, centre.Y - height / 2, width, height);

    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Bottom;

    public bool Overlaps(in Rect other) => X < other.Right && other.X < Right && Y < other.Bottom && other.Y < Bottom;

    /// <summary>Returns the area that both rectangles cover; its size is 0 if they don't overlap.</summary>
    public Rect Intersect(in Rect other)
    {
        float x = Math.Max(X, other.X), y = Math.Max(Y, other.Y);
        return new Rect(x, y, Math.Max(0, Math.Min(Right, other.Right) - x), Math.Max(0, Math.Min(Bottom, other.Bottom) - y));
    }

    /// <summary>Returns the rectangle, made smaller by this length on every side; a negative length makes it larger.</summary>
    public Rect Inset(float by) => new(X + by, Y + by, Width - 2 * by, Height - 2 * by);

    public Rect Move(Vector2 by) => new(X + by.X, Y + by.Y, Width, Height);

    internal SKRect ToSkia() => new(X, Y, Right, Bottom);
}
