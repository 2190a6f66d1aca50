using System.Text.RegularExpressions;

namespace Services;

/// <summary>Finds, among what the others have to say anyway, what fits the words of a player.</summary>
internal static partial class ChatAnswers
{
    /// <summary>A word that more lines have says nothing. Names may be in everybody's mouth.</summary>
    private const int MostLines = 2, MostLinesOfName = 8;

    /// <summary>Shorter words, like "next" and "time", are in any question, whatever it is about.</summary>
    private const int FewestLetters = 5, FewestLettersOfName = 4, FewestSyllables = 2;

    /// <summary>The first line with a name or a rare word that the player has used; null when nobody has anything to say to that.</summary>
    /// <param name="text">What the player has said.</param>
    /// <param name="lines">What the others have to say.</param>
    public static int? Find(string text, IReadOnlyList<string> lines)
    {
        var words = lines.Select(WordsOf).ToList();
        var names = lines.SelectMany(static line => Name().Matches(line)).Select(static name => name.Value.ToLowerInvariant()).ToHashSet();
        return WordsOf(text).Where(word => word.Length >= FewestOf(word)).OrderByDescending(names.Contains).Select(word =>
        {
            var having = Enumerable.Range(0, lines.Count).Where(i => words[i].Exists(other => IsSame(word, other, FewestOf(word)))).ToList();
            return having.Count <= (names.Contains(word) ? MostLinesOfName : MostLines) ? having.Cast<int?>().FirstOrDefault() : null;
        }).FirstOrDefault(static line => line != null);

        int FewestOf(string word) => IsKorean(word) ? FewestSyllables : names.Contains(word) ? FewestLettersOfName : FewestLetters;
    }

    public static List<string> WordsOf(string text) => [.. Word().Matches(text).Select(static word => word.Value.ToLowerInvariant()).Distinct()];

    /// <summary>Endings don't count: "shard" is in "shards", and Korean words end as the sentence wants.</summary>
    private static bool IsSame(string one, string other, int fewest)
    {
        int shorter = Math.Min(one.Length, other.Length), same = 0;
        while (same < shorter && one[same] == other[same])
            same++;
        return same >= fewest && same >= shorter - (IsKorean(one) ? 1 : 0);
    }

    private static bool IsKorean(string word) => word[0] >= '가';

    [GeneratedRegex(@"\p{L}+")]
    private static partial Regex Word();

    /// <summary>A capital that no sentence begins with.</summary>
    [GeneratedRegex(@"(?<=[\p{Ll},] )\p{Lu}\p{Ll}+")]
    private static partial Regex Name();
}
