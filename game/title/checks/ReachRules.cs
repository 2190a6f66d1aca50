using System.Text.RegularExpressions;
using System.Xml.Linq;
using Wendmoor.Fablewick.Checks;

[assembly: ContentSetup(typeof(ReachRules))]

namespace Wendmoor.Fablewick.Checks;

/// <summary>The content check's rule that everything authored can be reached: there is no file to which nothing leads.</summary>
internal static partial class ReachRules
{
    /// <summary>Files that the program itself requests.</summary>
    private static readonly string[] Roots = ["MainScene", "MessageScene", "SplashScene", "palette", "styles"];

    /// <summary>Types whose files are all loaded together, or found by a composed name.</summary>
    private static readonly string[] Gathered = [nameof(CollectibleDefinition), "Coupon", "Event", "Leaderboard", "Mail", "Notice"];

    /// <summary>Files that list everything of a kind. Players don't reach anything through them, so their references don't count.</summary>
    private static readonly string[] Lists = ["store/ProductSettings.xml"];

    /// <summary>Folders with parts for authors of screens, and with the page that shows these parts.</summary>
    private static readonly string[] ForAuthors = ["ui/parts/"];

    static ReachRules()
    {
        // A folder without the game's settings is a sample, in which nothing has to be reachable.
        ContentRules.Add(static report =>
        {
            var all = Directory.EnumerateFiles(Content.Root, "*", SearchOption.AllDirectories)
                .Where(static f => Path.GetExtension(f) is ".xml" or ".tsv")
                .Select(static f => (Path: PathOf(f), Text: File.ReadAllText(f))).ToList();
            var texts = all.FindAll(static f => !f.Path.StartsWith("texts/", StringComparison.Ordinal));
            if (!texts.Exists(static f => f.Path == "settings/SettingHub.xml")) return;
            // A part's parameter can be a piece of a name. It then stands for all names with the same beginning or end.
            var pieces = texts.SelectMany(static f => Pieces().Matches(f.Text)).Select(static m => (Start: m.Groups[1].Value, End: m.Groups[2].Value))
                .Distinct().Where(static p => p != ("", "")).ToList();
            var named = texts.Where(static f => !Lists.Contains(f.Path))
                .SelectMany(static f => Name().Matches(f.Text).Select(static m => m.Value).Where(name => !IsNameOf(name, f.Path)).Distinct()).ToHashSet();
            foreach (var (path, text) in texts)
            {
                string id = Path.GetFileNameWithoutExtension(path);
                if (!path.EndsWith(".xml", StringComparison.Ordinal) || Roots.Contains(id) || ForAuthors.Any(path.StartsWith) || IsJoined(id)) continue;
                if (NamesOf(path).Any(named.Contains) || XElement.Parse(text).Name.LocalName is var kind && (kind == id || Gathered.Contains(kind))) continue;
                report(new ContentFault(path, 1, "Nothing leads here: no other file names it"));
            }
            // The server's texts name pictures with their file extension.
            var words = all.SelectMany(static f => Word().Matches(f.Text)).SelectMany(static m => new[] { m.Value, m.Value.Split('.')[0] }).ToHashSet();
            foreach (string picture in Directory.EnumerateFiles(Path.Combine(Content.Root, "art"), "*.svg", SearchOption.AllDirectories))
                if (Path.GetFileNameWithoutExtension(picture) is var id && !words.Contains(id) && !IsJoined(id)) report(new ContentFault(PathOf(picture), 0, "Nothing shows this picture"));

            bool IsJoined(string id) => pieces.Exists(p => id.StartsWith(p.Start, StringComparison.Ordinal) && id.EndsWith(p.End, StringComparison.Ordinal));
        });
        ContentRules.Add<FablewickAccountData>(static (account, tell) =>
        {
            var lacking = Content.All<CharacterDefinition>().Where(c => c.isPlayer && !Array.Exists(account.portraitIcons, p => p.Id == c.Id)).Select(static c => c.Id).ToList();
            if (lacking.Count > 0) tell($"portraitIcons lacks {string.Join(" ", lacking)}");
        });
        ContentRules.Add<CharacterDefinition>(static (character, tell) =>
        {
            if (character.isPlayer && !IsDrawn(character.Id)) tell("No draw gives this hero");
        });
        ContentRules.Add<ItemDefinition>(static (item, tell) =>
        {
            if (item.category != ItemCategory.Artifact && !IsDrawn(item.Id)) tell("No draw gives this item");
        });
    }

    [GeneratedRegex(@"[\w.\-]+")]
    private static partial Regex Word();

    [GeneratedRegex(@"(\w*)\$\([^)]*\)(\w*)")]
    private static partial Regex Pieces();

    /// <summary>
    /// Matches values that can be references, except for the names of objects within the file. Text keys and calls are excluded, because
    /// they contain dots.
    /// </summary>
    [GeneratedRegex(@"(?<![\w./<]|\bname="")\w+(?:/\w+)*(?![\w./=])")]
    private static partial Regex Name();

    private static bool IsDrawn(string id) => Content.Texts("server/draws").Any(draw => Name().Matches(Content.Text(draw)!).Any(m => m.Value == id));

    private static string PathOf(string file) => Path.GetRelativePath(Content.Root, file).Replace('\\', '/');

    /// <summary>Returns the names that lead to a file: its id, alone and with the folders before it.</summary>
    private static IEnumerable<string> NamesOf(string path)
    {
        string whole = Path.ChangeExtension(path, null);
        for (int at = whole.Length; at > 0; at = whole.LastIndexOf('/', at - 1)) yield return whole[(whole.LastIndexOf('/', at - 1) + 1)..];
    }

    private static bool IsNameOf(string name, string path) => Path.ChangeExtension(path, null) is var whole && (whole == name || whole.EndsWith("/" + name, StringComparison.Ordinal));
}
