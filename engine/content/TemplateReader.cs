using System.Numerics;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Builds a template's tree from its file: objects with components and child objects, and shared parts whose
/// parameters the including file fills in.
/// </summary>
internal sealed partial class TemplateReader(ReadContext context)
{
    public const string ObjectElement = "Object";
    public const string IncludeElement = "Include";

    /// <summary>Attributes that objects with a position share with those that have a rectangle.</summary>
    private static readonly HashSet<string> SharedShapeAttributes = ["scale", "angle", "mirrored"];
    private static readonly HashSet<string> ObjectAttributes = ["name", "active", "layer", "position", .. ShapeText.Names];
    private static readonly HashSet<string> IncludeAttributes = ["part", .. ObjectAttributes];

    private readonly List<ContentFile> _including = [];
    private readonly Dictionary<Component, Dictionary<AuthoredMember, XObject>> _given = [];

    /// <summary>
    /// Creates the root object with all objects and components below it. Their fields are set later. Returns null if the file holds no
    /// tree.
    /// </summary>
    public SceneObject? Build(XElement element, string name)
    {
        // A shared part that is read by itself uses the fallbacks of its parameters.
        FillParameters(element, null);
        return ReadObject(element, null, name);
    }

    [GeneratedRegex(@"\$\((?<name>\w+)(?:=(?<fallback>[^)]*))?\)")]
    private static partial Regex Parameter();

    private SceneObject? ReadObject(XElement element, SceneObject? parent, string? rootName)
    {
        if (element.Name.LocalName == IncludeElement) return ReadInclude(element, parent, rootName);
        string name = rootName ?? element.Attribute("name")?.Value ?? ObjectElement;
        var transform = TransformOf(element, parent);
        var o = parent == null ? SceneObject.NewTemplate(name, transform) : SceneObject.NewDormant(name, parent, transform);
        ApplyCommon(o, element);
        foreach (var attribute in element.Attributes())
        {
            string field = attribute.Name.LocalName;
            if (!ObjectAttributes.Contains(field)) context.Fault(attribute, $"An object has no {field}.{NearestName.Hint(field, ObjectAttributes)}");
        }
        ReadContents(element, o);
        return o;
    }

    private SceneObject? ReadInclude(XElement element, SceneObject? parent, string? rootName)
    {
        string part = element.Attribute("part")?.Value ?? "";
        var files = Content.PartsNamed(part);
        if (files.Count != 1)
        {
            context.Fault(element, files.Count == 0
                ? $"There is no part named {part}.{NearestName.Hint(part, Content.IdsOf(typeof(SceneObject)))}"
                : $"{part} could be {string.Join(" or ", files.Select(f => f.ContentPath))}: name it by its path");
            return null;
        }
        var file = files[0];
        if (_including.Contains(file))
        {
            context.Fault(element, $"{part} includes itself");
            return null;
        }
        if (ContentLoader.ReadElement(file) is not { } source) return null;
        FillParameters(source, element);
        _including.Add(file);
        var o = ReadObject(source, parent, rootName ?? element.Attribute("name")?.Value ?? source.Attribute("name")?.Value ?? file.Id);
        _including.RemoveAt(_including.Count - 1);
        if (o == null) return null;
        if (o.Transform is RectShape shape) ApplyShape(shape, element);
        ApplyCommon(o, element);
        ReadContents(element, o);
        return o;
    }

    /// <summary>Replaces "$(name)" and "$(name=fallback)" in a part by the attributes of the including element.</summary>
    private void FillParameters(XElement part, XElement? include)
    {
        var used = new HashSet<string>();
        foreach (var element in part.DescendantsAndSelf())
        {
            for (var (attribute, next) = (element.FirstAttribute, element.FirstAttribute?.NextAttribute); attribute != null; (attribute, next) = (next, next?.NextAttribute))
                if (attribute.Value.Contains("$(", StringComparison.Ordinal)) FillParameters(attribute, include, used);
        }
        foreach (var attribute in include?.Attributes() ?? [])
        {
            string name = attribute.Name.LocalName;
            if (!IncludeAttributes.Contains(name) && !used.Contains(name))
                context.Fault(attribute, $"{include!.Attribute("part")!.Value} has no parameter {name}.{NearestName.Hint(name, used)}");
        }
    }

    private static void FillParameters(XAttribute attribute, XElement? include, HashSet<string> used)
    {
        bool isLeftOut = false;
        string text = Parameter().Replace(attribute.Value, match =>
        {
            string name = match.Groups["name"].Value;
            used.Add(name);
            if (!IncludeAttributes.Contains(name) && include?.Attribute(name) is { } given)
            {
                attribute.AddAnnotation(given);
                return given.Value;
            }
            isLeftOut |= !match.Groups["fallback"].Success;
            return match.Groups["fallback"].Value;
        });
        if (isLeftOut)
        {
            // If a parameter has no fallback and isn't given, its whole attribute is removed.
            attribute.Parent!.AddAnnotation(new LeftOutParameter(attribute.Name.LocalName, include));
            attribute.Remove();
        }
        else attribute.Value = text;
    }

    private void ReadContents(XElement element, SceneObject o)
    {
        foreach (var child in element.Elements())
        {
            if (child.Name.LocalName is ObjectElement or IncludeElement) ReadObject(child, o, null);
            else ReadComponent(child, o);
        }
    }

    private void ReadComponent(XElement element, SceneObject o)
    {
        if (ContentTypes.Find(element.Name.LocalName, typeof(Component), "component", out string why) is not { } type)
        {
            context.Fault(element, why);
            return;
        }
        var placed = OwnPlace(element, type);
        if (placed.Count > 0) o = ReadPlace(element, o, placed);
        // If the including file names a component of the part again, that only sets further fields.
        var component = placed.Count == 0 && element.Parent!.Name.LocalName == IncludeElement ? o.Components.FirstOrDefault(c => c.GetType() == type) : null;
        if (component == null)
        {
            component = context.Try(element, () => (Component)AuthoredType.Of(type).Create());
            if (component == null) return;
            o.Place(component);
            _given.Add(component, []);
        }
        context.Later(() =>
        {
            placed.UnionWith(ShortForms.Apply(o, component, element, context) ?? []);
            new RecordReader(context, o).Fill(component, element, placed, _given[component]);
        });
    }

    /// <summary>
    /// Returns the attributes that belong to the component's own object. A component with attributes for its place gets such an object. An
    /// attribute that is also a field of the component, for example "size", sets the field instead.
    /// </summary>
    private static HashSet<string> OwnPlace(XElement element, Type type)
    {
        var members = AuthoredType.Of(type);
        if (!element.Attributes().Any(a => a.Name.LocalName is "anchor" or "offset" or "margin" && members.Find(a.Name.LocalName) == null)) return [];
        return element.Attributes().Select(a => a.Name.LocalName).Where(n => ObjectAttributes.Contains(n) && members.Find(n) == null).ToHashSet();
    }

    private SceneObject ReadPlace(XElement element, SceneObject parent, HashSet<string> attributes)
    {
        var shape = new RectShape();
        ApplyShape(shape, element, attributes);
        var o = SceneObject.NewDormant(element.Attribute("name")?.Value ?? element.Name.LocalName, parent, shape);
        ApplyCommon(o, element, attributes);
        return o;
    }

    private Transform TransformOf(XElement element, SceneObject? parent)
    {
        bool isFlat = parent?.Transform is RectShape || ShapeText.Names.Any(n => element.Attribute(n) != null && !SharedShapeAttributes.Contains(n));
        if (!isFlat || element.Attribute("position") != null) return new Transform();
        var shape = new RectShape();
        ApplyShape(shape, element);
        return shape;
    }

    private void ApplyShape(RectShape shape, XElement element, HashSet<string>? attributes = null)
    {
        try
        {
            ShapeText.Apply(shape, name => attributes?.Contains(name) == false ? null : element.Attribute(name)?.Value);
        }
        catch (FormatException e)
        {
            context.Fault(element, e.Message);
        }
    }

    private void ApplyCommon(SceneObject o, XElement element, HashSet<string>? attributes = null)
    {
        if (Attribute("active") is { } active) o.ActiveSelf = Parse(active, true);
        if (Attribute("layer") is { } layer) o.Layer = Parse(layer, 0);
        bool isMirrored = Attribute("mirrored") is { } mirrored && Parse(mirrored, false);
        if (o.Transform is RectShape)
        {
            if (Attribute("position") is { } place) context.Fault(place, "An object of the interface has an offset, no position");
            return;
        }
        foreach (string name in ShapeText.Names)
            if (!SharedShapeAttributes.Contains(name) && element.Attribute(name) is { } flat) context.Fault(flat, $"An object with a position has no {name}");
        if (element.Attribute("position") is { } position) o.Transform.Position = Parse(position, Vector3.Zero);
        if (element.Attribute("scale") is { } scale) o.Transform.Scale = scale.Value.Contains(' ') ? Parse(scale, Vector3.One) : new Vector3(Parse(scale, 1f));
        if (element.Attribute("angle") is { } angle) o.Transform.Rotation = Parse(angle, Quaternion.Identity);
        if (isMirrored) o.Transform.Rotation = Transform.HalfTurn;

        XAttribute? Attribute(string name) => attributes?.Contains(name) == false ? null : element.Attribute(name);
    }

    private T Parse<T>(XAttribute attribute, T fallback) where T : struct
    {
        try
        {
            return (T)ValueText.Read(attribute.Value, typeof(T))!;
        }
        catch (FormatException e)
        {
            context.Fault(attribute, e.Message);
            return fallback;
        }
    }
}

/// <summary>
/// Marks an element of a shared part from which an attribute was removed, because its parameter wasn't given. <see cref="Include"/> is the
/// including element; null if the part is read by itself.
/// </summary>
internal sealed record LeftOutParameter(string Attribute, XElement? Include);
