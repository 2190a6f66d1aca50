namespace Stellan.Beta;

/// <summary>Names several heroes in one line.</summary>
internal static class HeroNames
{
    /// <summary>Largest number of names. Further heroes are only counted.</summary>
    private const int Most = 8;

    public static string Join(IReadOnlyCollection<string> ids)
    {
        string names = string.Join(", ", ids.Take(Most).Select(static id => Localization.Get(CharacterFactory.Instance.Definitions[id].NameKey)));
        return ids.Count > Most ? Localization.Get("Heroes.AndMore", names, ids.Count - Most) : names;
    }
}
