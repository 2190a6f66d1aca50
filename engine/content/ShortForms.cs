using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Attributes that the game adds to components, for things that every screen needs. For example, "bind" on a label adds the component that
/// shows a value and follows its changes. Short forms are applied when a template is read, not when it is copied.
/// </summary>
public static class ShortForms
{
    private static readonly Dictionary<string, Action<ShortForm>> Known = new(StringComparer.Ordinal);
    private static readonly Dictionary<AuthoredMember, XObject> NoFields = [];

    public static void Add(string attribute, Action<ShortForm> apply) => Known[attribute] = apply;

    /// <summary>Applies the element's short forms and returns the attributes that they have used; null if there are none.</summary>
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
        // The content rules also apply to the components that short forms have added, as soon as their fields are set.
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

    /// <summary>The component that has the attribute.</summary>
    public Component Component { get; }

    public string Value { get; }

    /// <summary>Returns another attribute of the same element and marks it as used; null if there is none.</summary>
    public string? Take(string attribute)
    {
        if (_element.Attribute(attribute) is not { } found) return null;
        _used.Add(attribute);
        return found.Value;
    }
}
