using System.Globalization;
using System.Xml.Linq;

namespace Engine.Figures;

/// <summary>
/// A figure's own colours. Parts write them as "var(--skin, #F5CFA8)", or mixed with other colours by a percentage:
/// "var(--skin-41204A-30, ...)" is skin with 30 % of #41204A.
/// </summary>
internal sealed class FigureTones(IReadOnlyDictionary<string, Colour> colours)
{
    private const string Opening = "var(--";

    /// <summary>Returns a copy of a part's layer in these colours. <paramref name="pen"/> scales the width of its ink lines.</summary>
    public XElement Paint(XElement layer, float pen)
    {
        var painted = new XElement(layer);
        foreach (var element in painted.Descendants())
        {
            foreach (var attribute in element.Attributes())
                if (attribute.Value.StartsWith(Opening, StringComparison.Ordinal)) attribute.Value = Mix(attribute.Value).ToString();
            // "data-line" is the part of a stroke's width that is ink. Only this part is scaled: the core of a stick keeps its width.
            if (pen == 1 || element.Attribute("data-line") is not { } line) continue;
            float width = VectorNumbers.One(element, "stroke-width") - (1 - pen) * VectorNumbers.Parse(line.Value);
            element.SetAttributeValue("stroke-width", width.ToString(CultureInfo.InvariantCulture));
        }
        return painted;
    }

    private Colour Mix(string tone)
    {
        string[] steps = tone[Opening.Length..tone.IndexOf(',', StringComparison.Ordinal)].Split('-');
        if (!colours.TryGetValue(steps[0], out var colour)) throw new FormatException($"the figure has no colour \"{steps[0]}\"");
        for (int i = 1; i + 1 < steps.Length; i += 2) colour = Colour.Lerp(colour, Colour.Parse("#" + steps[i]), VectorNumbers.Parse(steps[i + 1]) / 100);
        return colour;
    }
}
