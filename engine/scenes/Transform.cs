using System.Numerics;

namespace Engine;

/// <summary>
/// Where an object stands: position, rotation and scale relative to its parent. Units are design pixels, y points
/// up. The picture is orthographic, and half a turn about the vertical axis mirrors.
/// </summary>
public class Transform
{
    public static readonly Quaternion HalfTurn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);

    private SceneObject? _owner;

    public SceneObject Owner => _owner ?? throw new InvalidOperationException("This transform is on no object yet");

    public Transform? Parent => Owner.Parent?.Transform;

    /// <summary>Relative to the parent, in design pixels; y points up.</summary>
    [Authored]
    public virtual Vector3 Position { get; set; }

    /// <summary>Relative to the parent's.</summary>
    [Authored]
    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    /// <summary>Multiplies the object's size and that of all below it.</summary>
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

    /// <summary>The product of all scales from the root down; exact as long as nothing between is turned askew.</summary>
    public Vector3 WorldScale => Parent is { } parent ? parent.WorldScale * Scale : Scale;

    /// <summary>True when the object's left and right are swapped on the screen.</summary>
    public bool IsMirrored => Vector3.Transform(Vector3.UnitX, WorldRotation).X * WorldScale.X < 0;

    /// <summary>A point of this object's own space, in world space.</summary>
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

    /// <summary>A way from one point to another in this object's own space, in world space: the same however far off the object stands.</summary>
    public Vector3 WayToWorld(Vector3 way)
    {
        for (var t = this; t != null; t = t.Parent)
        {
            way *= t.Scale;
            if (!t.Rotation.IsIdentity) way = Vector3.Transform(way, t.Rotation);
        }
        return way;
    }

    /// <summary>A point of the world, in this object's own space. An axis scaled to 0 answers 0.</summary>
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

    /// <summary>The object was shown, hidden or put elsewhere in the tree, or a component came onto it.</summary>
    internal virtual void OnTreeChanged() { }

    internal void Attach(SceneObject owner)
    {
        if (_owner != null) throw new InvalidOperationException($"This transform already belongs to {_owner.Path}");
        _owner = owner;
    }
}
