using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Desktop;

/// <summary>The options of the command line.</summary>
internal sealed record Options
{
    public const string Usage = """
        desktop [--data FOLDER] [--size WIDTHxHEIGHT] [--draw card|pixels] [--scenes]
          --data     where the player's files are kept
          --size     the window's size at the start, in points; without it as it was left
          --draw     by the graphics card or without it; by itself it takes what is faster here
          --scenes   opens the browser of test scenes (developer's builds)
        """;

    public string? DataFolder { get; private init; }

    public (int Width, int Height)? Size { get; private init; }

    /// <summary>
    /// Whether the window opens as it was left, and is remembered for the next start. A size on the command line is meant for one run only,
    /// and the list of scenes needs additional room.
    /// </summary>
    public bool KeepsPlace => Size == null && !ShowsScenes;

    /// <summary>Whether to draw with the graphics card; null leaves the choice to the program.</summary>
    public bool? UsesGraphicsCard { get; private init; }

    public bool ShowsScenes { get; private init; }

    public static bool TryRead(string[] args, [NotNullWhen(true)] out Options? options)
    {
        options = null;
        var read = new Options();
        for (int i = 0; i < args.Length; i++)
        {
            string value = i + 1 < args.Length ? args[i + 1] : "";
            switch (args[i])
            {
                case "--scenes":
                    read = read with { ShowsScenes = true };
                    continue;
                case "--data" when value != "":
                    read = read with { DataFolder = value };
                    break;
                case "--size" when value.Split('x') is [var width, var height]
                    && int.TryParse(width, CultureInfo.InvariantCulture, out int w) && int.TryParse(height, CultureInfo.InvariantCulture, out int h) && w > 0 && h > 0:
                    read = read with { Size = (w, h) };
                    break;
                case "--draw" when value is "card" or "pixels":
                    read = read with { UsesGraphicsCard = value == "card" };
                    break;
                default:
                    return false;
            }
            i++;
        }
        options = read;
        return true;
    }
}
