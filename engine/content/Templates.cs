using System.Numerics;

namespace Engine;

/// <summary>Copies templates into the world.</summary>
public static class Templates
{
    /// <summary>
    /// A live copy of the whole tree with exactly the template's name. References inside the tree lead to the copy,
    /// those that lead outside are shared. Under a hidden parent nothing is enabled yet.
    /// </summary>
    public static SceneObject Copy(this SceneObject template, SceneObject? parent = null, Vector3? position = null) =>
        throw new NotImplementedException();

    /// <summary>Copies the whole object tree of a template's component and answers the same component of the copy.</summary>
    public static T Copy<T>(this T component, SceneObject? parent = null, Vector3? position = null) where T : Component =>
        throw new NotImplementedException();
}
