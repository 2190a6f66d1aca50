using System.Reflection;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Finds the objects that names in content files refer to. If there is no such object, that is reported and null is returned.
/// </summary>
internal static class References
{
    /// <summary>Refers to no object, for example to keep a place in a list free.</summary>
    public const string None = "null";

    private static readonly MethodInfo LazilyOf = typeof(References).GetMethod(nameof(FindLazily), BindingFlags.Static | BindingFlags.NonPublic)!;

    public static bool CanBeInTree(Type type) =>
        type == typeof(SceneObject) || type.IsInterface || typeof(Component).IsAssignableFrom(type) || typeof(Transform).IsAssignableFrom(type);

    /// <summary>
    /// Returns an object of the same tree, by name or path, searched below the given object first and then outwards. If the tree has none,
    /// returns a template or asset.
    /// </summary>
    public static object? InTreeOrContent(string text, Type type, SceneObject at, XObject source, ReadContext context)
    {
        if (InTree(text, at) is not { } found) return InContent(text, type, source, context);
        if (On(found, type) is { } part) return part;
        context.Fault(source, $"{found.Path} has no {type.Name}");
        return null;
    }

    /// <summary>Returns the object itself, its transform, or its first component of that type.</summary>
    public static object? On(SceneObject o, Type type) =>
        type == typeof(SceneObject) ? o : type.IsInstanceOfType(o.Transform) ? o.Transform : o.Components.FirstOrDefault(type.IsInstanceOfType);

    /// <summary>
    /// Returns an object by its path. "." is the object itself and ".." its parent. Names are searched below the object, then below each of
    /// its parents.
    /// </summary>
    public static SceneObject? InTree(string path, SceneObject at)
    {
        if (path == ".") return at;
        while (path == ".." || path.StartsWith("../", StringComparison.Ordinal))
        {
            if (at.Parent is not { } above) return null;
            at = above;
            if (path == "..") return at;
            path = path[3..];
        }
        for (var from = at; from != null; from = from.Parent)
        {
            if (from.Name == path) return from;
            if (Below(from, path) is { } found) return found;
        }
        return null;
    }

    public static object? InContent(string id, Type type, XObject source, ReadContext context)
    {
        object? found;
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Lazy<>))
        {
            type = type.GetGenericArguments()[0];
            // The content check reads every file; the game reads a file only when it is used.
            bool isThere = ContentLoader.IsChecking ? Content.Refer(id, type) != null : Content.Knows(id, type);
            found = isThere ? LazilyOf.MakeGenericMethod(type).Invoke(null, [id]) : null;
        }
        else found = Content.Refer(id, type);
        if (found == null) context.Fault(source, $"There is no {type.Name} named {id}.{NearestName.Hint(id, Content.IdsOf(type))}");
        return found;
    }

    private static Lazy<T?> FindLazily<T>(string id) where T : class => new(() => Content.Find<T>(id));

    private static SceneObject? Below(SceneObject o, string path)
    {
        if (o.Find(path) is { } found) return found;
        foreach (var child in o.Children)
            if (Below(child, path) is { } deeper) return deeper;
        return null;
    }
}
