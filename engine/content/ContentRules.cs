using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Rules that a layer above adds to the content check: keys that must exist, tables that must fit together. They run
/// when all files are read, and never in the game.
/// </summary>
public static class ContentRules
{
    private static readonly List<Action<Action<ContentFault>>> Rules = [];
    private static readonly List<(Type Kind, Action<object, Action<string>> Rule)> ItemRules = [];
    private static readonly List<Func<AuthoredMember, Func<object, string?>?>> FieldRules = [];
    private static readonly List<Action> Waiting = [];

    /// <summary>About no single file: the rule gets a place to report what it finds.</summary>
    public static void Add(Action<Action<ContentFault>> rule) => Rules.Add(rule);

    /// <summary>For each asset, component and record of that kind; what the rule tells is reported with file and line.</summary>
    public static void Add<T>(Action<T, Action<string>> rule) where T : class =>
        ItemRules.Add((typeof(T), (item, tell) => rule((T)item, tell)));

    /// <summary>For each of that kind that stands for another file, a sheet say: the rule names the place itself.</summary>
    public static void Add<T>(Action<T, Action<ContentFault>> rule) where T : class =>
        ItemRules.Add((typeof(T), (item, _) => rule((T)item, ContentLoader.Report)));

    /// <summary>For each authored value whose field bears the attribute; the answer is what is wrong with it, or null.</summary>
    public static void AddForFields<TAttribute>(Func<object, TAttribute, string?> rule) where TAttribute : Attribute =>
        FieldRules.Add(member => member.Mark<TAttribute>() is { } mark ? value => rule(value, mark) : null);

    /// <summary>Notes something that was read, for the rules that look at each.</summary>
    internal static void Note(object item, XElement element, IReadOnlyDictionary<AuthoredMember, XObject> given, ReadContext context)
    {
        foreach (var (kind, rule) in ItemRules)
            if (kind.IsInstanceOfType(item)) Waiting.Add(() => rule(item, message => context.Fault(FindSource(element, message), message)));
        if (FieldRules.Count == 0) return;
        foreach (var (member, source) in given)
        {
            foreach (var ruleOf in FieldRules)
            {
                if (ruleOf(member) is not { } rule) continue;
                Waiting.Add(() =>
                {
                    if (member.Get(item) is { } value && rule(value) is { } message) context.Fault(source, message);
                });
            }
        }
    }

    /// <summary>A word that the message names may have been given to a part: then it stands in the file that includes the part.</summary>
    private static XObject FindSource(XElement element, string message) =>
        element.DescendantsAndSelf().Attributes().Where(a => a.Annotation<XAttribute>() != null && Regex.IsMatch(message, $@"(?<!\w){Regex.Escape(a.Value)}(?!\w)"))
            .MaxBy(static a => a.Value.Length) ?? (XObject)element;

    internal static void Run(Action<ContentFault> report)
    {
        foreach (var rule in Rules) rule(report);
        for (int i = 0; i < Waiting.Count; i++) Waiting[i]();
        Waiting.Clear();
    }
}
