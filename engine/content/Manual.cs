using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine;

/// <summary>The authors' manual: each class and field that content files can name, with its sentence from the code.</summary>
public static partial class Manual
{
    public static string Write()
    {
        var sentences = ReadSentences();
        var text = new StringBuilder("# What content files can name\n");
        foreach (var type in ContentTypes.All)
        {
            if (AuthoredType.Of(type).Members is not { Count: > 0 } members) continue;
            text.Append($"\n## {type.Name}\n\n{sentences.GetValueOrDefault("T:" + Key(type))}\n\n");
            foreach (var member in members)
            {
                string key = Key(member.DeclaringType) + "." + member.Name;
                string sentence = sentences.GetValueOrDefault("F:" + key) ?? sentences.GetValueOrDefault("P:" + key) ?? "";
                text.Append($"- `{member.Name}` ({NameOf(member.Type)}{(member.Rules.Required ? ", needed" : "")}): {sentence}\n");
            }
        }
        return text.ToString();
    }

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blank();

    private static string Key(Type type) => (type.IsGenericType ? type.GetGenericTypeDefinition() : type).FullName!.Replace('+', '.');

    private static string NameOf(Type type) => type switch
    {
        { IsEnum: true } => string.Join(" | ", Enum.GetNames(type)),
        { IsArray: true } => $"{NameOf(type.GetElementType()!)}[]",
        // A class inside a generic one has arguments, but no mark of its own in the name.
        { IsGenericType: true } => $"{type.Name.Split('`')[0]} of {string.Join(", ", type.GetGenericArguments().Select(NameOf))}",
        _ => type.Name,
    };

    /// <summary>From the files that the compiler writes beside each assembly.</summary>
    private static Dictionary<string, string> ReadSentences()
    {
        var sentences = new Dictionary<string, string>();
        foreach (string file in Directory.EnumerateFiles(AppContext.BaseDirectory, "*.xml"))
        {
            foreach (var member in XDocument.Load(file).Descendants("member"))
            {
                if (member.Element("summary") is not { } summary) continue;
                foreach (var see in summary.Descendants("see").ToList()) see.ReplaceWith(see.Attribute("cref")?.Value.Split('.')[^1] ?? "");
                sentences[member.Attribute("name")!.Value] = Blank().Replace(summary.Value, " ").Trim();
            }
        }
        return sentences;
    }
}
