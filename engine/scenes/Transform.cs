using System.Numerics;

namespace Engine;

/// <summary>
/// Position, rotation and scale of an object, relative to its parent. Units are design pixels, and y points up. The picture has no
/// perspective, so half a turn about the vertical axis mirrors the object.
/// </summary>
public class Transform
{
    public static readonly Quaternion HalfTurn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);

    private SceneObject? _owner;

    public SceneObject Owner => _owner ?? throw new InvalidOperationException("This transform is on no object yet");

    public Transform? Parent => Owner.Parent?.Transform;

    /// <summary>Position relative to the parent, in design pixels with y pointing up.</summary>
    [Authored]
    public virtual Vector3 Position { get; set; }

    /// <summary>Rotation relative to the parent.</summary>
    [Authored]
    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    /// <summary>Factor for the size of the object and everything below it.</summary>
    [Authored]
    public virtual Vector3 Scale { get; set; } = Vector3.One;

    public Vector3 WorldPosition
    {
        get => Parent is { } parent ? parent.ToWorld(Position) : Position;
        set => Position = Parent is { } parent ? parent.ToLocal(value) : value;
    }

    public Quaternion WorldRotation
    {
        get => Parent is { } parent ? parent.WorldRotation * Rotation : Rotation;
        set => Rotation = Parent is { } parent ? Quaternion.Inverse(parent.WorldRotation) * value : value;
    }

    /// <summary>
    /// Product of all scales from the root down. Exact unless an object is rotated below one whose scale differs between the axes.
    /// </summary>
    public Vector3 WorldScale => Parent is { } parent ? parent.WorldScale * Scale : Scale;

    /// <summary>Whether the object's left and right are swapped on the screen.</summary>
    public bool IsMirrored => Vector3.Transform(Vector3.UnitX, WorldRotation).X * WorldScale.X < 0;

    /// <summary>Converts a point from this object's own space to world space.</summary>
    public Vector3 ToWorld(Vector3 point)
    {
        for (var t = this; t != null; t = t.Parent)
        {
            point *= t.Scale;
            if (!t.Rotation.IsIdentity) point = Vector3.Transform(point, t.Rotation);
            point += t.Position;
        }
        return point;
    }

    /// <summary>
    /// Converts a distance and direction from this object's own space to world space. Unlike for a point, the object's position doesn't
    /// matter.
    /// </summary>
    public Vector3 WayToWorld(Vector3 way)
    {
        for (var t = this; t != null; t = t.Parent)
        {
            way *= t.Scale;
            if (!t.Rotation.IsIdentity) way = Vector3.Transform(way, t.Rotation);
        }
        return way;
    }

    /// <summary>Converts a point from world space to this object's own space. The result is 0 along an axis whose scale is 0.</summary>
    public Vector3 ToLocal(Vector3 point)
    {
        if (Parent is { } parent) point = parent.ToLocal(point);
        point -= Position;
        if (!Rotation.IsIdentity) point = Vector3.Transform(point, Quaternion.Inverse(Rotation));
        return new Vector3(Divide(point.X, Scale.X), Divide(point.Y, Scale.Y), Divide(point.Z, Scale.Z));

        static float Divide(float value, float by) => by == 0 ? 0 : value / by;
    }

    /// <summary>Moves along the object's own axes, or along the world's.</summary>
    public void Translate(Vector3 by, bool inWorld = false)
    {
        if (inWorld) WorldPosition += by;
        else Position += Vector3.Transform(by, Rotation);
    }

    /// <summary>Called when the object has been shown, hidden or moved in the tree, or has got another component.</summary>
    internal virtual void OnTreeChanged() { }

    internal void Attach(SceneObject owner)
    {
        if (_owner != null) throw new InvalidOperationException($"This transform already belongs to {_owner.Path}");
        _owner = owner;
    }
}
