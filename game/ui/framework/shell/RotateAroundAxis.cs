namespace Stellan;

/// <summary>Turns its object all the time, for example a waiting spinner.</summary>
public sealed class RotateAroundAxis : Component
{
    public enum Space
    {
        World,
        Self,
    }

    /// <summary>Has no effect: the object turns about its own axes or the world's.</summary>
    [Authored]
    public SceneObject? target;

    /// <summary>Whether the axis is the world's or the object's own.</summary>
    [Authored]
    public Space relativeTo = Space.Self;

    /// <summary>Axis about which the object turns. 0 0 -1 turns a picture clockwise.</summary>
    [Authored]
    public Vector3 direction = -Vector3.UnitZ;

    /// <summary>Speed, in degrees per second, for an axis of length 1.</summary>
    [Authored]
    public float speed = 180;

    protected override void OnFrame()
    {
        var degrees = direction * speed * Clock.RealDelta;
        float angle = degrees.Length() * MathF.PI / 180;
        if (angle == 0) return;
        var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(degrees), angle);
        if (relativeTo == Space.World) Transform.WorldRotation = turn * Transform.WorldRotation;
        else Transform.Rotation = Quaternion.Normalize(Transform.Rotation * turn);
    }
}
