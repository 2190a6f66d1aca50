using System.Numerics;

namespace Engine;

/// <summary>Copies templates into the world.</summary>
public static class Templates
{
    /// <summary>
    /// Copies the whole tree into the world, under the template's own name. References inside the tree lead to the copy; references to
    /// objects outside stay the same. Under a hidden parent, the copy's components aren't enabled yet.
    /// </summary>
    /// <param name="template">Usually a template. An object of the world works, too: its current authored values are copied.</param>
    /// <param name="parent">Parent of the copy; null makes it a root object.</param>
    /// <param name="position">Position in the world; null keeps the template's position relative to its parent.</param>
    public static SceneObject Copy(this SceneObject template, SceneObject? parent = null, Vector3? position = null)
    {
        var map = new CopyMap();
        var copy = Build(template, parent, map);
        foreach (var component in copy.AllBelow<Component>()) component.Reset();
        Fill(template, copy, map);
        if (position is { } place) copy.Transform.WorldPosition = place;
        if (!copy.IsTemplate) copy.Live();
        return copy;
    }

    /// <summary>Copies the whole object tree of a template's component and returns the same component of the copy.</summary>
    public static T Copy<T>(this T component, SceneObject? parent = null, Vector3? position = null) where T : Component
    {
        var original = component.Owner;
        var copy = original.Copy(parent, position);
        int index = 0;
        foreach (var other in original.Components)
        {
            if (other == component) break;
            if (other.Exists) index++;
        }
        return (T)copy.Components[index];
    }

    private static SceneObject Build(SceneObject original, SceneObject? parent, CopyMap map)
    {
        var transform = (Transform)AuthoredType.Of(original.Transform.GetType()).Create();
        var copy = SceneObject.NewDormant(original.Name, parent, transform);
        copy.Layer = original.Layer;
        copy.ActiveSelf = original.ActiveSelf;
        map.Add(original, copy);
        map.Add(original.Transform, transform);
        foreach (var component in original.Components)
        {
            if (!component.Exists) continue;
            var copied = (Component)AuthoredType.Of(component.GetType()).Create();
            copy.Place(copied);
            map.Add(component, copied);
        }
        foreach (var child in original.Children) Build(child, copy, map);
        return copy;
    }

    private static void Fill(SceneObject original, SceneObject copy, CopyMap map)
    {
        AuthoredType.Of(original.Transform.GetType()).Copy(original.Transform, copy.Transform, map);
        int index = 0;
        foreach (var component in original.Components)
            if (component.Exists) AuthoredType.Of(component.GetType()).Copy(component, copy.Components[index++], map);
        for (int i = 0; i < original.Children.Count; i++) Fill(original.Children[i], copy.Children[i], map);
    }
}
