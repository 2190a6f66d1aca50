using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Names a class whose static constructor adds an assembly's short forms and rules. The constructor runs before any content file that could
/// need them is read.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
public sealed class ContentSetupAttribute(Type type) : Attribute
{
    public Type Type => type;
}

/// <summary>
/// The classes that a content file can name: by their short name, or with the end of their namespace if two classes have the same name.
/// </summary>
internal static class ContentTypes
{
    private static readonly Lock Gate = new();
    private static readonly HashSet<Assembly> Read = [];
    private static readonly Dictionary<string, List<Type>> ByName = new(StringComparer.Ordinal);
    private static volatile bool _isComplete;

    static ContentTypes() => AppDomain.CurrentDomain.AssemblyLoad += static (_, _) => _isComplete = false;

    /// <summary>All classes that content files can create, sorted by name.</summary>
    public static IReadOnlyList<Type> All
    {
        get
        {
            lock (Gate)
            {
                ReadNewAssemblies();
                return [.. ByName.Values.SelectMany(t => t).Where(t => !t.IsAbstract).OrderBy(t => t.Name, StringComparer.Ordinal).ThenBy(FullName, StringComparer.Ordinal)];
            }
        }
    }

    /// <summary>Returns the only class of that name that is a <paramref name="kind"/>; null if there is none or more than one.</summary>
    public static Type? Find(string name, Type kind) => FindAll(name, kind) is [var only] ? only : null;

    /// <summary>Returns the class that an event names as its target, which can also be a base class or an interface.</summary>
    public static Type? FindTarget(string name, out string why)
    {
        why = "";
        return FindAll(name, typeof(object), true).FindAll(t => t.IsInterface || typeof(Component).IsAssignableFrom(t)) is [var only]
            ? only
            : Find(name, typeof(Component), "component", out why);
    }

    /// <summary>
    /// Returns the only class of that name that is a <paramref name="kind"/>. If there is none, or more than one, <paramref name="why"/>
    /// tells the author so.
    /// </summary>
    public static Type? Find(string name, Type kind, string kindName, out string why)
    {
        why = "";
        var found = FindAll(name, kind);
        if (found.Count == 1) return found[0];
        why = found.Count > 1
            ? $"{name} could be {string.Join(" or ", found.Select(FullName))}: put the end of its namespace before it"
            : $"{name} is no {kindName}.{NearestName.Hint(name, NamesOf(kind))}";
        return null;
    }

    public static IEnumerable<string> NamesOf(Type kind) => All.Where(kind.IsAssignableFrom).Select(t => t.Name);

    private static List<Type> FindAll(string name, Type kind, bool allowsAbstract = false)
    {
        lock (Gate)
        {
            ReadNewAssemblies();
            string shortName = name[(name.LastIndexOf('.') + 1)..];
            return ByName.TryGetValue(shortName, out var types)
                ? types.FindAll(t => (allowsAbstract || !t.IsAbstract) && kind.IsAssignableFrom(t) && (name == shortName || ("." + FullName(t)).EndsWith("." + name, StringComparison.Ordinal)))
                : [];
        }
    }

    private static string FullName(Type type) => (type.FullName ?? type.Name).Replace('+', '.');

    private static void ReadNewAssemblies()
    {
        if (_isComplete) return;
        _isComplete = true;
        string engine = typeof(ContentTypes).Assembly.GetName().Name!;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            if (assembly.IsDynamic || !Read.Add(assembly)) continue;
            if (assembly != typeof(ContentTypes).Assembly && !assembly.GetReferencedAssemblies().Any(a => a.Name == engine)) continue;
            foreach (var type in assembly.GetTypes())
            {
                if (type.IsAbstract && type.IsSealed || type.IsGenericTypeDefinition || type.IsEnum || type.Name[0] == '<') continue;
                if (!ByName.TryGetValue(type.Name, out var types)) ByName.Add(type.Name, types = []);
                types.Add(type);
            }
            foreach (var setup in assembly.GetCustomAttributes<ContentSetupAttribute>()) RuntimeHelpers.RunClassConstructor(setup.Type.TypeHandle);
        }
    }
}
