using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Rules that the game adds to the content check: keys that must exist, tables that must fit together. They run when the check has read all
/// files, never in the game itself.
/// </summary>
public static class ContentRules
{
    private static readonly List<Action<Action<ContentFault>>> Rules = [];
    private static readonly List<(Type Kind, Action<object, Action<string>> Rule)> ItemRules = [];
    private static readonly List<Func<AuthoredMember, Func<object, string?>?>> FieldRules = [];
    private static readonly List<Action> Waiting = [];

    /// <summary>Adds a rule that concerns no single object. The rule gets a method to report mistakes with.</summary>
    public static void Add(Action<Action<ContentFault>> rule) => Rules.Add(rule);

    /// <summary>
    /// Adds a rule for each asset, component and record of that type. Its messages are reported with the object's file and line.
    /// </summary>
    public static void Add<T>(Action<T, Action<string>> rule) where T : class =>
        ItemRules.Add((typeof(T), (item, tell) => rule((T)item, tell)));

    /// <summary>
    /// Adds a rule for each object of that type whose data is in another file, for example a sheet. The rule names the place of each
    /// mistake itself.
    /// </summary>
    public static void Add<T>(Action<T, Action<ContentFault>> rule) where T : class =>
        ItemRules.Add((typeof(T), (item, _) => rule((T)item, ContentLoader.Report)));

    /// <summary>
    /// Adds a rule for the value of each authored field with that attribute. The rule returns what is wrong with the value, or null.
    /// </summary>
    public static void AddForFields<TAttribute>(Func<object, TAttribute, string?> rule) where TAttribute : Attribute =>
        FieldRules.Add(member => member.Mark<TAttribute>() is { } mark ? value => rule(value, mark) : null);

    /// <summary>Queues the rules that apply to an object that has been read.</summary>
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

    /// <summary>
    /// Returns where the mistake is: the attribute whose text the message quotes, if that text was passed to a shared part by the file that
    /// includes the part; otherwise the element.
    /// </summary>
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
