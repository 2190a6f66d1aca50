using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Attributes that a layer above adds to components, for what every screen needs: "bind" on a label, say, puts the
/// component that follows a value beside it. They run when a template is read, never when it is copied.
/// </summary>
public static class ShortForms
{
    private static readonly Dictionary<string, Action<ShortForm>> Known = new(StringComparer.Ordinal);
    private static readonly Dictionary<AuthoredMember, XObject> NoFields = [];

    public static void Add(string attribute, Action<ShortForm> apply) => Known[attribute] = apply;

    /// <summary>The attributes that are used up.</summary>
    internal static HashSet<string>? Apply(SceneObject o, Component component, XElement element, ReadContext context)
    {
        HashSet<string>? used = null;
        int components = o.Components.Count;
        foreach (var attribute in element.Attributes())
        {
            string name = attribute.Name.LocalName;
            if (used?.Contains(name) == true || !Known.TryGetValue(name, out var apply) || AuthoredType.Of(component.GetType()).Find(name) != null) continue;
            used ??= [];
            used.Add(name);
            var form = new ShortForm(o, component, attribute.Value, element, used);
            context.Try(attribute, () => apply(form));
        }
        // What it adds comes from this element: rules look at it too, when its fields are set.
        if (ContentLoader.IsChecking)
            foreach (var added in o.Components.Skip(components)) context.Last(() => ContentRules.Note(added, element, NoFields, context));
        return used;
    }
}

/// <summary>One use of a short form.</summary>
public sealed class ShortForm
{
    private readonly XElement _element;
    private readonly HashSet<string> _used;

    internal ShortForm(SceneObject o, Component component, string value, XElement element, HashSet<string> used)
    {
        (Object, Component, Value, _element, _used) = (o, component, value, element, used);
    }

    public SceneObject Object { get; }

    /// <summary>The component on which the attribute stands.</summary>
    public Component Component { get; }

    public string Value { get; }

    /// <summary>Another attribute of the same element, which is then used up; null when it isn't there.</summary>
    public string? Take(string attribute)
    {
        if (_element.Attribute(attribute) is not { } found) return null;
        _used.Add(attribute);
        return found.Value;
    }
}
