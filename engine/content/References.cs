using System.Reflection;
using System.Xml.Linq;

namespace Engine;

/// <summary>Finds what a name in a content file stands for. What isn't there is reported, and answered with null.</summary>
internal static class References
{
    /// <summary>Keeps a place in a list free.</summary>
    public const string None = "null";

    private static readonly MethodInfo LazilyOf = typeof(References).GetMethod(nameof(FindLazily), BindingFlags.Static | BindingFlags.NonPublic)!;

    public static bool CanBeInTree(Type type) =>
        type == typeof(SceneObject) || type.IsInterface || typeof(Component).IsAssignableFrom(type) || typeof(Transform).IsAssignableFrom(type);

    /// <summary>An object of the same tree (its name or path, searched below first and then outwards), else a template.</summary>
    public static object? InTreeOrContent(string text, Type type, SceneObject at, XObject source, ReadContext context)
    {
        if (InTree(text, at) is not { } found) return InContent(text, type, source, context);
        if (On(found, type) is { } part) return part;
        context.Fault(source, $"{found.Path} has no {type.Name}");
        return null;
    }

    /// <summary>The object itself, its transform, or its first component of that type.</summary>
    public static object? On(SceneObject o, Type type) =>
        type == typeof(SceneObject) ? o : type.IsInstanceOfType(o.Transform) ? o.Transform : o.Components.FirstOrDefault(type.IsInstanceOfType);

    /// <summary>"." is the object itself, ".." the one above; names are searched below it, then below each one above.</summary>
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
            // The check reads everything; the game only what it comes to use.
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
