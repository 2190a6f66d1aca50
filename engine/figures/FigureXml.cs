using System.Xml.Linq;

namespace Engine.Figures;

internal static class FigureXml
{
    public static XElement Load(string file) => XDocument.Load(file).Root!;

    /// <summary>Returns the path of a file in the figures' folder.</summary>
    public static string PathOf(string name) => Path.Combine(Content.Root, "figures", name);

    public static string Text(XElement element, string attribute) =>
        (string?)element.Attribute(attribute) ?? throw new FormatException($"<{element.Name.LocalName}> has no {attribute}");
}
