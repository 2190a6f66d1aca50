using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Engine;

/// <summary>Finds files that no other file and no text of the program names. What the program puts together at run time looks unused, too.</summary>
internal static partial class Unused
{
    private static readonly string[] Ownerless = ["server", "texts", "sheets"];

    public static IEnumerable<string> Find()
    {
        var files = Directory.EnumerateFiles(Content.Root, "*", SearchOption.AllDirectories).ToList();
        var words = new Dictionary<string, int>(StringComparer.Ordinal);
        var own = new Dictionary<string, HashSet<string>>();
        foreach (string file in files.Where(static f => Path.GetExtension(f) is ".xml" or ".tsv"))
        {
            own[file] = [.. Word().Matches(File.ReadAllText(file)).Select(static m => m.Value)];
            foreach (string word in own[file]) words[word] = words.GetValueOrDefault(word) + 1;
        }
        var program = ReadProgram();
        foreach (string file in files.Order(StringComparer.Ordinal))
        {
            string path = Path.GetRelativePath(Content.Root, file).Replace('\\', '/'), id = Path.GetFileNameWithoutExtension(file);
            if (Path.GetExtension(file) is not (".xml" or ".svg") || Ownerless.Contains(path.Split('/')[0]) || program.Contains(id)) continue;
            int others = words.GetValueOrDefault(id) - (own.TryGetValue(file, out var said) && said.Contains(id) ? 1 : 0);
            if (others == 0) yield return path;
        }
    }

    [GeneratedRegex(@"[\w.\-]+")]
    private static partial Regex Word();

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
