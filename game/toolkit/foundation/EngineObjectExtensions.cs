namespace Stellan;

/// <summary>Small operations on scene objects, transforms, sprites and colours.</summary>
public static class EngineObjectExtensions
{
    private const float DegreesPerRadian = 57.29578f;

    public static SceneObject GetGameObject(this Component component) => component.Owner;

    public static Transform GetTransform(this Component component) => component.Transform;

    public static Transform GetRootTransform(this Component component) => component.Owner.Root.Transform;

    /// <summary>Returns the first sprite with that name. Logs a warning if there is none.</summary>
    public static Sprite? FindSprite(this Sprite[] sprites, string name)
    {
        var found = Array.Find(sprites, s => Path.GetFileName(s.Path) == name);
        if (found == null) Log.Warning("Sprite Not Found: " + name);
        return found;
    }

    /// <summary>Returns red, green and blue as six hexadecimal digits, without a number sign.</summary>
    public static string ToHex(this Colour colour) => $"{Byte(colour.R):X2}{Byte(colour.G):X2}{Byte(colour.B):X2}";

    /// <summary>Converts a point of a plane to one on the ground.</summary>
    public static Vector3 VectorSwitch(this Vector2 point) => new(point.X, 0, point.Y);

    /// <summary>Converts a point on the ground to one of a plane.</summary>
    public static Vector2 VectorSwitch(this Vector3 point) => new(point.X, point.Z);

    public static float RelevantForwardAngle(this Transform from, Transform to) => from.RelevantForwardAngle(to.WorldPosition);

    /// <summary>
    /// Returns the angle between the direction in which an object faces and a point in the world, in degrees from 0 to 180.
    /// </summary>
    public static float RelevantForwardAngle(this Transform from, Vector3 position)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, from.WorldRotation);
        var direction = position - from.WorldPosition;
        float lengths = MathF.Sqrt(forward.LengthSquared() * direction.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(forward, direction) / lengths, -1, 1)) * DegreesPerRadian;
    }

    /// <summary>Returns whether a point is ahead of an object, behind it, or to its left or right, as an axis of the world.</summary>
    public static Vector3 RelevantDirection(this Transform from, Vector3 position)
    {
        float angle = from.RelevantForwardAngle(position);
        if (angle < 45) return Vector3.UnitZ;
        if (angle > 135) return -Vector3.UnitZ;
        return from.ToLocal(position).X < 0 ? -Vector3.UnitX : Vector3.UnitX;
    }

    /// <summary>Turns an object around the vertical axis to face a direction on the ground.</summary>
    public static void RotateTo(this Transform transform, Vector2 direction)
    {
        if (direction.LengthSquared() < 9.9999994e-11f) return;
        transform.WorldRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(direction.X, direction.Y));
    }

    public static void SetActiveChildren(this SceneObject parent, bool isActive)
    {
        int count = parent.Children.Count;
        for (int i = 0; i < count && i < parent.Children.Count; i++) parent.Children[i].ActiveSelf = isActive;
    }

    public static SceneObject AddChild(this SceneObject parent, string name = "New Object")
    {
        var child = new SceneObject(name);
        child.SetParent(parent, keepsWorldPlace: true);
        return child;
    }

    /// <summary>Detaches all children at once and destroys them after a delay in game seconds.</summary>
    public static void DestroyChildren(this SceneObject parent, float delay)
    {
        while (parent.Children.Count > 0)
        {
            var child = parent.Children[0];
            child.SetParent(null);
            child.Destroy(delay);
        }
    }

    public static bool IsLayer(this SceneObject o, Layer layer) => o.Layer == (int)layer;

    public static bool IsLayer(this SceneObject o, int layer) => o.Layer == layer;

    public static void SetLayer(this SceneObject o, Layer layer) => o.SetLayer((int)layer);

    /// <summary>Sets the layer of an object and of everything below it.</summary>
    public static void SetLayer(this SceneObject o, int layer)
    {
        o.Layer = layer;
        foreach (var child in o.Children) child.SetLayer(layer);
    }

    private static byte Byte(float channel) => (byte)MathF.Round(Math.Clamp(channel, 0, 1) * 255);
}
