using System.Reflection;

namespace Stellan.DataBind;

/// <summary>
/// Finds the names of the entries that contexts have, for the content check. Most contexts list them in a static table; the others are
/// created once to read them.
/// </summary>
internal static class ContextKeys
{
    private const BindingFlags Any = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<Type, IReadOnlySet<string>> Known = [];

    /// <summary>Returns the names of all entries of this kind of context and of all kinds derived from it.</summary>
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
