using System.Collections.Concurrent;
using System.Xml.Linq;

namespace Engine;

/// <summary>The game's colours by name, from "content/art/palette.xml". Art, panels and texts share them.</summary>
public static class Palette
{
    private static ConcurrentDictionary<string, Colour>? _colours;

    static Palette() => World.Resetting += static () => _colours = null;

    private static ConcurrentDictionary<string, Colour> Colours => _colours ??= Read();

    /// <summary>A colour by name ("Parchment") or as "#RRGGBB". An unknown name is white, with a warning.</summary>
    public static Colour Find(string name)
    {
        if (TryFind(name, out var colour)) return colour;
        Log.Warning($"[{nameof(Palette)}.{nameof(Find)}] no colour named {name}");
        Colours[name] = Colour.White;
        return Colour.White;
    }

    public static bool TryFind(string name, out Colour colour) => Colour.TryParse(name, out colour) || Colours.TryGetValue(name, out colour);

    private static ConcurrentDictionary<string, Colour> Read()
    {
        var colours = new ConcurrentDictionary<string, Colour>(StringComparer.OrdinalIgnoreCase);
        string file = Path.Combine(Content.Root, "art", "palette.xml");
        if (!File.Exists(file)) return colours;
        foreach (var element in XDocument.Load(file).Descendants())
            if ((string?)element.Attribute("name") is { } name && Colour.TryParse((string?)element.Attribute("value") ?? "", out var colour)) colours[name] = colour;
        return colours;
    }
}
