using System.Globalization;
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

    private static readonly HashSet<string> ObjectAttributes = ["name", "active", "layer", "position", "part", .. ShapeText.Names];

    private readonly List<string> _including = [];

    /// <summary>The root object, with all resets run and all fields set. Null when the file holds no tree.</summary>
    public SceneObject? Read(XElement element, string name)
    {
        // Read by itself, a shared part shows its parameters' fallbacks.
        if (element.Name.LocalName == ObjectElement) FillParameters(element, new XElement(IncludeElement));
        var root = ReadObject(element, null, name);
        foreach (var component in root?.AllBelow<Component>() ?? []) component.Reset();
        context.Finish();
        return root;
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
            if (!ObjectAttributes.Contains(attribute.Name.LocalName)) context.Fault(attribute, $"An object has no {attribute.Name.LocalName}.{NearestName.Hint(attribute.Name.LocalName, ObjectAttributes)}");
        ReadContents(element, o);
        return o;
    }

    private SceneObject? ReadInclude(XElement element, SceneObject? parent, string? rootName)
    {
        string part = element.Attribute("part")?.Value ?? "";
        if (Content.FileOf(part, f => f.IsTemplate) is not { } file)
        {
            context.Fault(element, $"There is no part named {part}.{NearestName.Hint(part, Content.IdsOf(typeof(SceneObject)))}");
            return null;
        }
        if (_including.Contains(file.ContentPath))
        {
            context.Fault(element, $"{part} includes itself");
            return null;
        }
        var source = XDocument.Load(file.FullPath, LoadOptions.SetLineInfo).Root!;
        FillParameters(source, element);
        _including.Add(file.ContentPath);
        var o = ReadObject(source, parent, rootName ?? element.Attribute("name")?.Value ?? source.Attribute("name")?.Value ?? file.Id);
        _including.RemoveAt(_including.Count - 1);
        if (o == null) return null;
        if (o.Transform is RectShape shape) ApplyShape(shape, element);
        ApplyCommon(o, element);
        ReadContents(element, o);
        return o;
    }

    /// <summary>Puts the including element's attributes in the place of "$(name)" or "$(name=fallback)".</summary>
    private void FillParameters(XElement part, XElement include)
    {
        var values = include.Attributes().Where(a => !ObjectAttributes.Contains(a.Name.LocalName)).ToDictionary(a => a.Name.LocalName, a => a.Value);
        var used = new HashSet<string>();
        foreach (var attribute in part.DescendantsAndSelf().SelectMany(e => e.Attributes()).ToList())
        {
            bool isLeftOut = false;
            string text = Parameter().Replace(attribute.Value, match =>
            {
                string name = match.Groups["name"].Value;
                used.Add(name);
                if (values.TryGetValue(name, out string? value)) return value;
                isLeftOut |= !match.Groups["fallback"].Success;
                return match.Groups["fallback"].Value;
            });
            // A parameter without a fallback that nobody gives takes its whole attribute away.
            if (isLeftOut) attribute.Remove();
            else if (text != attribute.Value) attribute.Value = text;
        }
        foreach (string name in values.Keys.Except(used))
            context.Fault(include.Attribute(name)!, $"{include.Attribute("part")!.Value} has no parameter {name}.{NearestName.Hint(name, used)}");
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
        var type = ContentTypes.Find(element.Name.LocalName, typeof(Component));
        if (type == null)
        {
            string why = ContentTypes.IsAmbiguous(element.Name.LocalName, typeof(Component))
                ? " alone names more than one component: put the end of its namespace before it"
                : $" is no component.{NearestName.Hint(element.Name.LocalName, ContentTypes.Names.Where(n => ContentTypes.Find(n, typeof(Component)) != null))}";
            context.Fault(element, element.Name.LocalName + why);
            return;
        }
        var placed = OwnPlace(element, type);
        if (placed.Count > 0) o = ReadPlace(element, o, placed);
        // A part's component that the including file names again only gets further fields.
        var component = placed.Count == 0 && element.Parent!.Name.LocalName == IncludeElement ? o.Components.FirstOrDefault(c => c.GetType() == type) : null;
        if (component == null)
        {
            component = (Component)AuthoredType.Of(type).Create();
            o.Place(component);
        }
        var made = component;
        context.Later(() =>
        {
            placed.UnionWith(ShortForms.Apply(o, made, element) ?? []);
            new RecordReader(context, o).Fill(made, element, placed);
        });
    }

    /// <summary>
    /// A component that says where it stands gets an object of its own: these attributes are that object's. "size" is
    /// the component's where it has such a field.
    /// </summary>
    private static HashSet<string> OwnPlace(XElement element, Type type)
    {
        var members = AuthoredType.Of(type);
        if (!element.Attributes().Any(a => a.Name.LocalName is "anchor" or "offset" or "margin" && members.Find(a.Name.LocalName) == null)) return [];
        return element.Attributes().Select(a => a.Name.LocalName).Where(n => ObjectAttributes.Contains(n) && n != "part" && members.Find(n) == null).ToHashSet();
    }

    private SceneObject ReadPlace(XElement element, SceneObject parent, HashSet<string> attributes)
    {
        var shape = new RectShape();
        ApplyShape(shape, element, attributes);
        var o = SceneObject.NewDormant(element.Attribute("name")?.Value ?? element.Name.LocalName, parent, shape);
        ApplyCommon(o, element);
        return o;
    }

    private Transform TransformOf(XElement element, SceneObject? parent)
    {
        bool isFlat = parent?.Transform is RectShape || ShapeText.Names.Any(n => element.Attribute(n) != null && n is "size" or "anchor" or "offset" or "margin" && element.Attribute(n) != null);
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

    private void ApplyCommon(SceneObject o, XElement element)
    {
        if (element.Attribute("active") is { } active) o.ActiveSelf = active.Value != "false";
        if (element.Attribute("layer") is { } layer && int.TryParse(layer.Value, NumberStyles.None, CultureInfo.InvariantCulture, out int number)) o.Layer = number;
        if (o.Transform is RectShape) return;
        if (element.Attribute("position") is { } position) o.Transform.Position = Parse<Vector3>(position);
        if (element.Attribute("scale") is { } scale) o.Transform.Scale = scale.Value.Contains(' ') ? Parse<Vector3>(scale) : new Vector3(Parse<float>(scale));
        if (element.Attribute("angle") is { } angle) o.Transform.Rotation = Parse<Quaternion>(angle);
        if (element.Attribute("mirrored")?.Value == "true") o.Transform.Rotation = Transform.HalfTurn;
    }

    private T Parse<T>(XAttribute attribute) where T : struct
    {
        try
        {
            return (T)ValueText.Read(attribute.Value, typeof(T))!;
        }
        catch (FormatException e)
        {
            context.Fault(attribute, e.Message);
            return default;
        }
    }
}
