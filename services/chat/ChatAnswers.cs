using System.Text.RegularExpressions;

namespace Services;

/// <summary>Finds a line of the other players that fits what the player has written.</summary>
internal static partial class ChatAnswers
{
    /// <summary>Highest number of lines that can contain a word for the word to be significant. The limit for names is higher.</summary>
    private const int MostLines = 2, MostLinesOfName = 8;

    /// <summary>
    /// Minimum lengths of significant words. Shorter ones, such as "next" and "time", occur in questions about anything. Korean words are
    /// measured in syllables.
    /// </summary>
    private const int FewestLetters = 5, FewestLettersOfName = 4, FewestSyllables = 2;

    /// <summary>
    /// Returns the index of the first line that shares a name or a rare word with the player's text; null if there is none.
    /// </summary>
    /// <param name="text">What the player has written.</param>
    /// <param name="lines">Lines that the other players could say.</param>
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

    /// <summary>
    /// Returns whether two words are the same apart from their endings. "Shards" contains "shard", and the endings of Korean words depend
    /// on the sentence.
    /// </summary>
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

    /// <summary>Matches capitalized words that don't begin a sentence.</summary>
    [GeneratedRegex(@"(?<=[\p{Ll},] )\p{Lu}\p{Ll}+")]
    private static partial Regex Name();
}
