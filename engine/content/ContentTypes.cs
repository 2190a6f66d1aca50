using System.Reflection;

namespace Engine;

/// <summary>The classes that a content file can name: by their short name, or with the end of their namespace where two share it.</summary>
internal static class ContentTypes
{
    private static readonly Lock Gate = new();
    private static readonly HashSet<Assembly> Read = [];
    private static readonly Dictionary<string, List<Type>> ByName = new(StringComparer.Ordinal);

    public static IEnumerable<string> Names
    {
        get
        {
            lock (Gate)
            {
                ReadNewAssemblies();
                return [.. ByName.Keys];
            }
        }
    }

    /// <summary>The one class of that name which is a <paramref name="kind"/>; null when there is none, or more than one.</summary>
    public static Type? Find(string name, Type kind)
    {
        lock (Gate)
        {
            ReadNewAssemblies();
            string shortName = name[(name.LastIndexOf('.') + 1)..];
            if (!ByName.TryGetValue(shortName, out var types)) return null;
            Type? found = null;
            foreach (var type in types)
            {
                if (!kind.IsAssignableFrom(type)) continue;
                if (name != shortName && !("." + FullName(type)).EndsWith("." + name, StringComparison.Ordinal)) continue;
                if (found != null) return null;
                found = type;
            }
            return found;
        }
    }

    public static bool IsAmbiguous(string name, Type kind)
    {
        lock (Gate) return ByName.TryGetValue(name, out var types) && types.Count(kind.IsAssignableFrom) > 1;
    }

    private static string FullName(Type type) => (type.FullName ?? type.Name).Replace('+', '.');

    private static void ReadNewAssemblies()
    {
        string engine = typeof(ContentTypes).Assembly.GetName().Name!;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            if (assembly.IsDynamic || !Read.Add(assembly)) continue;
            if (assembly != typeof(ContentTypes).Assembly && !assembly.GetReferencedAssemblies().Any(a => a.Name == engine)) continue;
            foreach (var type in assembly.GetTypes())
            {
                if (type.IsAbstract && !type.IsSealed || type.IsGenericTypeDefinition || type.IsEnum || type.Name[0] == '<') continue;
                if (!ByName.TryGetValue(type.Name, out var types)) ByName.Add(type.Name, types = []);
                types.Add(type);
            }
        }
    }
}
