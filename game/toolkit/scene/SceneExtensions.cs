public static class GameObjectExtensions
{
    public static string GetHierarchyPath(this SceneObject gameObject) => gameObject.Path;

    public static SceneObject AddChild(this SceneObject parent, bool resetLocalTransform) => parent.AddChild("New Object", resetLocalTransform);

    public static SceneObject AddChild(this SceneObject parent, string name, bool resetLocalTransform, params Component[] components)
    {
        var child = new SceneObject(name, null, null, components);
        child.SetParent(parent, true);
        if (resetLocalTransform) child.Transform.ResetLocalTransform();
        return child;
    }
}

public static class TransformExtensions
{
    /// <summary>Returns the names from the root to the object, separated by slashes.</summary>
    public static string GetHierarchyPath(this Transform transform) => transform.Owner.Path;

    /// <summary>Moves a transform to its parent's position and rotation. The scale stays, and a root isn't moved.</summary>
    public static void ResetLocalTransform(this Transform transform)
    {
        if (transform.Parent != null) (transform.Position, transform.Rotation) = (Vector3.Zero, Quaternion.Identity);
    }

    public static Transform AddChild(this Transform parent, bool resetLocalTransform) => parent.Owner.AddChild(resetLocalTransform).Transform;

    public static Transform AddChild(this Transform parent, string name, bool resetLocalTransform, params Component[] components) =>
        parent.Owner.AddChild(name, resetLocalTransform, components).Transform;
}
