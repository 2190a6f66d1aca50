using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Tests.Game;

/// <summary>The game's folders build on each other: whoever changes a higher one can't break those below it.</summary>
public sealed partial class FolderTests
{
    /// <summary>From the ground up. Features and screens call each other.</summary>
    private static readonly string[][] Floors = [["toolkit"], ["core"], ["title"], ["app", "ui"]];

    /// <summary>Start-up and the content check join all that there is.</summary>
    private static readonly string[] KnowAll = ["title/start/", "title/checks/"];

    /// <summary>The few calls that lead up: what saving, signing in and drawing lots tell the player at once, and what the rules of battle ask.</summary>
    private static readonly string[] LeadUp = ["AppSettings", "DebugOptions", "MessageType", "ProjectManager", "StellanManager", "UIAlertPopup", "UIMessageOverlay"];

    [Fact]
    public void Lower_folders_name_no_higher_ones()
    {
        string game = Path.Combine(Repository(), "game");
        var files = Floors.SelectMany((floor, height) => floor.SelectMany(folder => Directory.EnumerateFiles(Path.Combine(game, folder), "*.cs", SearchOption.AllDirectories)), (_, file) => file)
            .ToDictionary(file => Path.GetRelativePath(game, file).Replace('\\', '/'), static file => Unspoken().Replace(File.ReadAllText(file), ""));
        // A name that stands on several floors may mean the lowest.
        var floors = files.SelectMany(f => Declared().Matches(f.Value).Select(m => (Name: m.Groups[1].Value, Height: Height(f.Key)))).GroupBy(static d => d.Name).ToDictionary(static g => g.Key, static g => g.Min(static d => d.Height));
        var faults = from file in files
                     where !KnowAll.Any(file.Key.StartsWith)
                     from name in Name().Matches(file.Value).Select(static m => m.Value).Distinct()
                     where floors.GetValueOrDefault(name) > Height(file.Key) && !LeadUp.Contains(name)
                     select $"{file.Key} names {name}";
        string report = string.Join("\n", faults);
        Assert.True(report == "", report);
    }

    private static int Height(string file) => Array.FindIndex(Floors, floor => floor.Contains(file.Split('/')[0]));

    private static string Repository([CallerFilePath] string thisFile = "") => Path.GetFullPath(Path.Combine(Path.GetDirectoryName(thisFile)!, "..", ".."));

    /// <summary>Comments and texts.</summary>
    [GeneratedRegex(@"//.*|""(\\.|[^""\\\n])*""")]
    private static partial Regex Unspoken();

    [GeneratedRegex(@"^(?:(?:public|internal|sealed|static|abstract|partial|readonly) )+(?:class|interface|enum|struct|record struct|record) (\w+)", RegexOptions.Multiline)]
    private static partial Regex Declared();

    /// <summary>Where a type can stand: behind another word only a keyword makes it one, or else it is a member's own name.</summary>
    [GeneratedRegex(@"(?<![.\w])(?<![\w>?\]] (?<!\b(?:new|return|is|as|not|or|in|out|ref|case|public|internal|private|protected|static|readonly|override|virtual|abstract|const|params|this|await|else) ))[A-Z]\w+\b(?! =|:)")]
    private static partial Regex Name();
}
