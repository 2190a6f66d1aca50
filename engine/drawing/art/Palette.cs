using System.Xml.Linq;

namespace Engine;

/// <summary>The game's colours by name, from "content/art/palette.xml". Art, panels and texts share them.</summary>
public static class Palette
{
    private static readonly (string Name, string Value)[] Usual =
    [
        ("Ink", "#3A2419"), ("Parchment", "#F4E8CF"), ("Well", "#E6D3AE"), ("Edge", "#C9AF82"), ("Faded", "#735E46"),
        ("Teal", "#1D4A4D"), ("TealDeep", "#123437"), ("TealLight", "#2F6C6C"), ("Cream", "#FFF8E6"), ("Dusk", "#41204A"),
        ("Gold", "#F2B83B"), ("GoldLip", "#B97820"), ("GoldLight", "#FCDA80"), ("Life", "#5DAF62"), ("Foe", "#D4502F"), ("Progress", "#4DA688"),
        ("Common", "#B3A58A"), ("Fine", "#7DA25A"), ("Rare", "#4C8FBA"), ("Epic", "#8C66B0"), ("Mythic", "#D0563C"),
        ("Red", "#D4502F"), ("Blue", "#3C82B4"), ("Fire", "#D4502F"), ("Water", "#3C82B4"), ("Wind", "#4DA688"), ("Earth", "#A3683F"),
    ];

    private static Dictionary<string, Colour>? _colours;

    static Palette() => World.Resetting += static () => _colours = null;

    private static Dictionary<string, Colour> Colours => _colours ??= Read();

    /// <summary>A colour by name ("Parchment") or as "#RRGGBB". An unknown name is white, with a warning.</summary>
    public static Colour Find(string name)
    {
        if (TryFind(name, out var colour)) return colour;
        Log.Warning($"[{nameof(Palette)}.{nameof(Find)}] no colour named {name}");
        Colours[name] = Colour.White;
        return Colour.White;
    }

    public static bool TryFind(string name, out Colour colour) => Colour.TryParse(name, out colour) || Colours.TryGetValue(name, out colour);

    private static Dictionary<string, Colour> Read()
    {
        var colours = new Dictionary<string, Colour>(StringComparer.OrdinalIgnoreCase);
        foreach (var (name, value) in Usual) colours[name] = Colour.Parse(value);
        string file = Path.Combine(Content.Root, "art", "palette.xml");
        if (!File.Exists(file)) return colours;
        foreach (var element in XDocument.Load(file).Descendants())
            if ((string?)element.Attribute("name") is { } name && Colour.TryParse((string?)element.Attribute("value") ?? "", out var colour)) colours[name] = colour;
        return colours;
    }
}
