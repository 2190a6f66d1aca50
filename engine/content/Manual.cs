using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// The authors' manual. It lists each class that content files can name and each of its fields, with their summaries from the code. The
/// summaries are read from the files that the compiler writes beside each assembly.
/// </summary>
public sealed partial class Manual
{
    private readonly Dictionary<string, string> _sentences = [];
    private readonly List<string> _withoutSentence = [];

    public Manual()
    {
        foreach (string file in Directory.EnumerateFiles(AppContext.BaseDirectory, "*.xml"))
            foreach (var member in XDocument.Load(file).Descendants("member"))
                if (member.Element("summary") is { } summary) _sentences[member.Attribute("name")!.Value] = Sentence(summary);
        Text = Write();
    }

    public string Text { get; }

    /// <summary>Fields without a summary, as "Class.field". Authors would have to guess what they do.</summary>
    public IReadOnlyList<string> WithoutSentence => _withoutSentence;

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blank();

    private string Write()
    {
        var text = new StringBuilder("# What content files can name\n\nThe authored classes with their fields. How to write them stands in `content/README.md`.\n");
        // A base class is listed once for all classes derived from it.
        var types = ContentTypes.All.SelectMany(Line).Distinct().Where(t => OwnMembers(t).Count > 0 || IsNamed(t)).OrderBy(t => t.Name, StringComparer.Ordinal).ToList();
        foreach (var (title, kind) in ((string, Type?)[])[("Assets", typeof(Asset)), ("Components", typeof(Component)), ("Records", null)])
        {
            text.Append($"\n# {title}\n");
            foreach (var type in types)
                if (kind?.IsAssignableFrom(type) ?? !(typeof(Asset).IsAssignableFrom(type) || typeof(Component).IsAssignableFrom(type))) WriteType(text, type);
        }
        return text.ToString();
    }

    private void WriteType(StringBuilder text, Type type)
    {
        text.Append($"\n## {type.Name}\n\n");
        var named = type.BaseType is { } above ? Line(above).FirstOrDefault(t => OwnMembers(t).Count > 0) : null;
        string?[] about = [_sentences.GetValueOrDefault("T:" + Key(type)), named == null ? null : $"Has the fields of {named.Name} too."];
        if (about.Any(a => a != null)) text.Append(string.Join(' ', about.Where(a => a != null)) + "\n\n");
        foreach (var member in OwnMembers(type))
        {
            string key = Key(member.DeclaringType) + "." + member.Name;
            string? sentence = _sentences.GetValueOrDefault("F:" + key) ?? _sentences.GetValueOrDefault("P:" + key);
            // A field that refers to an asset doesn't need its own summary, because the asset's class has one.
            if (typeof(Asset).IsAssignableFrom(member.Type)) sentence ??= _sentences.GetValueOrDefault("T:" + Key(member.Type));
            if (sentence == null) _withoutSentence.Add($"{type.Name}.{member.Name}");
            text.Append($"- `{char.ToLowerInvariant(member.Name[0])}{member.Name[1..]}`, {KindOf(member.Type)}{Limits(member.Rules)}{(sentence == null ? "" : ": " + sentence)}\n");
        }
    }

    private static bool IsNamed(Type type) => !type.IsAbstract && (typeof(Asset).IsAssignableFrom(type) || typeof(Component).IsAssignableFrom(type));

    private static string Sentence(XElement summary)
    {
        foreach (var see in summary.Descendants().Where(e => e.Name.LocalName is "see" or "paramref").ToList())
            see.ReplaceWith((see.Attribute("cref") ?? see.Attribute("langword") ?? see.Attribute("name"))?.Value.Split('.', ':')[^1] ?? "");
        return Blank().Replace(summary.Value, " ").Trim();
    }

    /// <summary>
    /// Returns the type and those of its base classes that have their own section. Generic classes have none; their fields are listed with
    /// each class derived from them.
    /// </summary>
    private static IEnumerable<Type> Line(Type type)
    {
        for (var t = type; t != null && t != typeof(object); t = t.BaseType)
            if (!t.IsGenericType) yield return t;
    }

    private static List<AuthoredMember> OwnMembers(Type type) =>
        [.. AuthoredType.Of(type).Members.Where(m => m.DeclaringType == type || (m.DeclaringType.IsGenericType && Line(type.BaseType!).All(t => !m.DeclaringType.IsAssignableFrom(t))))];

    private static string Key(Type type) => (type.IsGenericType ? type.GetGenericTypeDefinition() : type).FullName!.Replace('+', '.');

    private static string KindOf(Type type)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner) return KindOf(inner);
        if (type == typeof(string)) return "text";
        if (type == typeof(bool)) return "true or false";
        if (type == typeof(int) || type == typeof(long)) return "whole number";
        if (type == typeof(float) || type == typeof(double)) return "number";
        if (type == typeof(Vector2)) return "two numbers";
        if (type == typeof(Vector3)) return "three numbers";
        if (type == typeof(Vector4)) return "four numbers";
        if (type == typeof(Quaternion)) return "degrees";
        if (type == typeof(SceneObject)) return "object or template";
        if (type.IsEnum) return string.Join(" | ", Enum.GetNames(type));
        if (type.IsArray) return "list of " + KindOf(type.GetElementType()!);
        // A class inside a generic one has type arguments, too, but no backtick in its own name.
        if (!type.Name.Contains('`')) return type.Name;
        var parts = type.GetGenericArguments().Select(KindOf).ToArray();
        if (typeof(AbstractBindableEvent).IsAssignableFrom(type)) return $"event with {parts[0]}";
        if (parts.Length == 2) return $"map of {parts[0]} to {parts[1]}";
        if (typeof(System.Collections.IEnumerable).IsAssignableFrom(type)) return "list of " + parts[0];
        return type.GetGenericTypeDefinition() == typeof(Lazy<>) ? parts[0] : $"{type.Name.Split('`')[0]} of {string.Join(", ", parts)}";
    }

    private static string Limits(AuthoredAttribute rules) =>
        (rules.Min > double.NegativeInfinity, rules.Max < double.PositiveInfinity) switch
        {
            (true, true) => $" from {rules.Min} to {rules.Max}",
            (true, false) => $" from {rules.Min}",
            (false, true) => $" up to {rules.Max}",
            _ => "",
        } + (rules.Required ? ", needed" : "");
}
