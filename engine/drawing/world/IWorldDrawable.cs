using System.Numerics;

namespace Engine;

/// <summary>
/// A component that cameras see. It is known to them by itself from its first frame until it is hidden. Drawn back to
/// front: by layer, then order, then distance (higher z first), then height (what stands lower is nearer).
/// </summary>
public interface IWorldDrawable
{
    int Layer { get; }

    int Order { get; }

    /// <summary>Where it stands, in the world. Asked once a frame, before the other two.</summary>
    Vector3 Place { get; }

    /// <summary>What it may cover, in world units with y up. Nothing is drawn when no camera sees it.</summary>
    Rect Bounds { get; }

    /// <summary>The painter's units are the world's, but y points down: a world point lies at (x, -y).</summary>
    void Draw(Painter painter);
}
