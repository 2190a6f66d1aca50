namespace Engine;

/// <summary>Rules that a layer above adds to the content check: keys that must exist, tables that must fit together.</summary>
public static class ContentRules
{
    private static readonly List<Action<Action<ContentFault>>> Rules = [];

    /// <summary>The rule gets a place to report what it finds.</summary>
    public static void Add(Action<Action<ContentFault>> rule) => Rules.Add(rule);

    internal static void Run(Action<ContentFault> report)
    {
        foreach (var rule in Rules) rule(report);
    }
}
