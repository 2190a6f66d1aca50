using System.Reflection;

namespace Stellan.DataBind;

/// <summary>The names of the entries that contexts publish, for the content check. Most say them in a table; the few others are made once to be asked.</summary>
internal static class ContextKeys
{
    private const BindingFlags Any = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<Type, IReadOnlySet<string>> Known = [];

    /// <summary>Of all contexts that are of that kind.</summary>
    public static IReadOnlySet<string> Of(Type kind)
    {
        if (Known.TryGetValue(kind, out var known)) return known;
        var keys = new HashSet<string>(StringComparer.Ordinal);
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            if (assembly != kind.Assembly && assembly.GetReferencedAssemblies().All(a => a.Name != kind.Assembly.GetName().Name)) continue;
            foreach (var type in assembly.GetTypes())
            {
                if (type.IsAbstract || !kind.IsAssignableFrom(type)) continue;
                if (FindTable(type) is { } table) keys.UnionWith(table.Keys);
                else if (type.GetConstructor(Type.EmptyTypes) != null) keys.UnionWith(((AbstractContext)Activator.CreateInstance(type)!).Dictionary.Keys);
            }
        }
        return Known[kind] = keys;
    }

    private static IHasKeys? FindTable(Type? context) => context == null ? null
        : (IHasKeys?)Array.Find(context.GetFields(Any), static f => f.IsStatic && typeof(IHasKeys).IsAssignableFrom(f.FieldType))?.GetValue(null) ?? FindTable(context.BaseType);
}
