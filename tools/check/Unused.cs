using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Engine;

/// <summary>
/// Finds files that no other file and no text of the program names. A kind of which most are not named is read as a whole.
/// What the program puts together at run time looks unused, too.
/// </summary>
internal static partial class Unused
{
    private static readonly string[] Ownerless = ["server", "texts", "sheets"];

    public static IEnumerable<string> Find()
    {
        var texts = Directory.EnumerateFiles(Content.Root, "*", SearchOption.AllDirectories)
            .Where(static f => Path.GetExtension(f) is ".xml" or ".tsv").ToDictionary(PathOf, File.ReadAllText);
        var words = texts.ToDictionary(static t => t.Key, static t => Word().Matches(t.Value).Select(static m => m.Value).ToHashSet());
        var uses = words.Values.SelectMany(static w => w).CountBy(static w => w).ToDictionary(StringComparer.Ordinal);
        var joined = texts.Values.SelectMany(static t => Joined().Matches(t)).Select(static m => (Start: m.Groups[1].Value, End: m.Groups[2].Value)).Distinct().ToList();
        var program = ReadProgram();
        bool IsNamed(string path)
        {
            string id = Path.GetFileNameWithoutExtension(path);
            int own = words.TryGetValue(path, out var said) && said.Contains(id) ? 1 : 0;
            return program.Contains(id) || uses.GetValueOrDefault(id) > own
                || joined.Exists(j => id.StartsWith(j.Start, StringComparison.Ordinal) && id.EndsWith(j.End, StringComparison.Ordinal));
        }

        var art = Directory.EnumerateFiles(Content.Root, "*.svg", SearchOption.AllDirectories).Select(PathOf).Where(f => !IsNamed(f));
        var unnamed = texts.Keys.Where(static f => f.EndsWith(".xml", StringComparison.Ordinal) && !Ownerless.Contains(f.Split('/')[0]))
            .GroupBy(f => Kind().Match(texts[f]).Value)
            .Select(kind => (All: kind.Count(), Unnamed: kind.Where(f => !IsNamed(f)).ToList()))
            .Where(static kind => kind.All == 1 || kind.Unnamed.Count * 2 <= kind.All).SelectMany(static kind => kind.Unnamed);
        return art.Concat(unnamed).Order(StringComparer.Ordinal);
    }

    private static string PathOf(string file) => Path.GetRelativePath(Content.Root, file).Replace('\\', '/');

    [GeneratedRegex(@"[\w.\-]+")]
    private static partial Regex Word();

    /// <summary>A name with a part's parameter in it, such as Lantern$(tier).</summary>
    [GeneratedRegex("""
        "(\w+)\$\(\w+\)(\w*)"
        """)]
    private static partial Regex Joined();

    /// <summary>The first element's name.</summary>
    [GeneratedRegex(@"(?<=<)\w+")]
    private static partial Regex Kind();

    /// <summary>All words of the program's own texts, and the names of its types: some files are found by these.</summary>
    private static HashSet<string> ReadProgram()
    {
        var words = new HashSet<string>(StringComparer.Ordinal);
        foreach (var assembly in new[] { Assembly.Load("Game"), typeof(Content).Assembly })
        {
            using var image = new PEReader(File.OpenRead(assembly.Location));
            var reader = image.GetMetadataReader();
            for (var handle = MetadataTokens.UserStringHandle(0); ; )
            {
                handle = reader.GetNextHandle(handle);
                if (handle.IsNil) break;
                foreach (Match match in Word().Matches(reader.GetUserString(handle))) words.Add(match.Value);
            }
            foreach (var type in assembly.GetTypes()) words.Add(type.Name);
        }
        return words;
    }
}
