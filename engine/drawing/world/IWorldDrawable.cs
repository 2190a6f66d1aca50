using System.Numerics;

namespace Engine;

/// <summary>
/// A component that cameras show. It is registered automatically from its first frame until it is hidden. Drawables are drawn from back to
/// front: by layer, then by order, then by distance (higher z first), then by height (lower objects are nearer).
/// </summary>
public interface IWorldDrawable
{
    int Layer { get; }

    int Order { get; }

    /// <summary>Position in the world. Read once per frame, before <see cref="Bounds"/> and <see cref="Draw"/>.</summary>
    Vector3 Place { get; }

    /// <summary>
    /// Area that the component can cover, in world units with y pointing up. The component isn't drawn if no camera sees this area.
    /// </summary>
    Rect Bounds { get; }

    /// <summary>
    /// Draws the component. The painter uses the world's units, but with y pointing down: a point of the world is at (x, -y).
    /// </summary>
    void Draw(Painter painter);
}
