using System.Text.RegularExpressions;

namespace Autoplay;

/// <summary>
/// What screens show in two looks: texts, pictures, badges, and whether controls can be used, each with its number of occurrences. What
/// differs between the two looks is always in motion and proves nothing.
/// </summary>
public sealed partial class Reading(Dictionary<string, int> first, Dictionary<string, int> second)
{
    /// <summary>
    /// Parts of paths whose contents change by themselves: other players' actions, news that are shown for a quarter of a minute, strolling
    /// heroes, income from places on the map, and times that are counted from the page's opening.
    /// </summary>
    private static readonly string[] Restless =
    [
        "Flash", "Sparks", "Purse", "Equipment/Ore", "Strip/LevelUp", "Chat", "Talk/News", "Stroll", "Ranking", "Season/Place",
        "ScreenSaver/Gains", "ScreenSaver/Time",
    ];

    /// <summary>Returns what this reading shows more often, in both looks, than the other reading does in either.</summary>
    public IEnumerable<string> Beyond(Reading other) => first.Keys.Where(k => Math.Min(first[k], second.GetValueOrDefault(k)) > Math.Max(other.CountFirst(k), other.CountSecond(k)));

    /// <summary>Reads the topmost page, together with the menu and the bar that all pages share.</summary>
    public static Dictionary<string, int> Look() => Witness.Open.Where(static c => c == Witness.Page || c.Type == CanvasType.Persistant)
        .SelectMany(static c => c.Owner.AllBelow<Component>(false)).Select(Describe).OfType<string>()
        .CountBy(static what => what).ToDictionary();

    private int CountFirst(string what) => first.GetValueOrDefault(what);

    private int CountSecond(string what) => second.GetValueOrDefault(what);

    private static string? Describe(Component part)
    {
        string? says = part switch
        {
            // Only the visible rows of a long list exist, and the list keeps its position when it is read again, so only its length is
            // compared.
            InfiniteScrollView list => $"{list.Length} entries",
            _ when part.Owner.GetAbove<InfiniteScrollView>() != null => null,
            Label { Text: not "" } label => $"\"{label.Text.ReplaceLineEndings(" ")}\"",
            Image { Sprite: { } picture } => $"[{picture.Path}]",
            Panel { Style.Name: "Badge" } => "a badge",
            Control control => control.IsUsable ? "can be used" : "can't be used",
            _ => null,
        };
        if (says == null) return null;
        string path = Number().Replace(part.Owner.Path, "#");
        return Array.Exists(Restless, path.Contains) ? null : $"{path}: {says}";
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}
