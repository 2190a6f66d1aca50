using System.Xml.Linq;

namespace Engine;

/// <summary>Finds what a name in a content file stands for.</summary>
internal static class References
{
    /// <summary>An object of the same tree (its name or path, searched below first and then outwards), else a template.</summary>
    public static object? InTreeOrContent(string text, Type type, SceneObject at, XObject source, ReadContext context)
    {
        if (InTree(text, at) is not { } found) return InContent(text, type, source, context);
        if (type == typeof(SceneObject)) return found;
        if (type.IsInstanceOfType(found.Transform)) return found.Transform;
        if (found.Components.FirstOrDefault(type.IsInstanceOfType) is { } component) return component;
        context.Fault(source, $"{found.Path} has no {type.Name}");
        return null;
    }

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
        if (Content.Find(id, type) is { } found) return found;
        context.Fault(source, $"There is no {type.Name} named {id}.{NearestName.Hint(id, Content.IdsOf(type))}");
        return null;
    }

    private static SceneObject? Below(SceneObject o, string path)
    {
        if (o.Find(path) is { } found) return found;
        foreach (var child in o.Children)
            if (Below(child, path) is { } deeper) return deeper;
        return null;
    }
}
