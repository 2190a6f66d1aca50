using System.Text.RegularExpressions;

namespace Autoplay;

/// <summary>What screens say in two looks: words, pictures, badges and what can be pressed, each with how often it stands there. Whatever differs between the looks never stands still, and proves nothing.</summary>
public sealed partial class Reading(Dictionary<string, int> first, Dictionary<string, int> second)
{
    /// <summary>What other players do, news that stand there for a quarter of a minute, heroes who stroll, what places on the map bring, and what counts from the page's opening on.</summary>
    private static readonly string[] Restless = ["Flash", "Sparks", "Purse", "Equipment/Ore", "Strip/LevelUp", "Chat", "Talk/News", "Stroll", "Ranking", "Season/Place", "ScreenSaver/Gains", "ScreenSaver/Time"];

    /// <summary>What this one says more often in both looks than the other in either.</summary>
    public IEnumerable<string> Beyond(Reading other) => first.Keys.Where(k => Math.Min(first[k], second.GetValueOrDefault(k)) > Math.Max(other.CountFirst(k), other.CountSecond(k)));

    /// <summary>The page on top, with the menu and the bar that all have.</summary>
    public static Dictionary<string, int> Look() => Witness.Open.Where(static c => c == Witness.Page || c.Type == CanvasType.Persistant)
        .SelectMany(static c => c.Owner.AllBelow<Component>(false)).Select(Describe).OfType<string>()
        .CountBy(static what => what).ToDictionary();

    private int CountFirst(string what) => first.GetValueOrDefault(what);

    private int CountSecond(string what) => second.GetValueOrDefault(what);

    private static string? Describe(Component part)
    {
        string? says = part switch
        {
            // Of a long list only a part is there; a reader keeps his place in it.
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
