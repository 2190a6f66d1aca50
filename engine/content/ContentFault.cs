/*
 * Formats mistakes in content files and suggests, for an unknown name, the candidate with the
 * fewest edits, or else the first one that contains it.
 */
namespace Engine;

/// <summary>A mistake in a content file.</summary>
public readonly record struct ContentFault(string File, int Line, string Message)
{
    public override string ToString() => Line > 0 ? $"{File}({Line}): {Message}" : $"{File}: {Message}";
}

/// <summary>Finds the name that an author most likely meant.</summary>
internal static class NearestName
{
    /// <summary>Returns " Did you mean X?", or an empty text if no name is similar.</summary>
    public static string Hint(string name, IEnumerable<string> names)
    {
        string? best = null, part = null;
        // Exclusive limit that shrinks with each better match, so the first of equally close names
        // wins; 9 letters allow 3 edits, 4 letters allow 2.
        int least = Math.Max(2, name.Length / 3) + 1;
        foreach (string candidate in names)
        {
            if (candidate == name) continue;
            if (name.Length > 3 && candidate.Contains(name, StringComparison.OrdinalIgnoreCase)) part ??= candidate;
            int distance = Distance(name.ToLowerInvariant(), candidate.ToLowerInvariant(), least);
            if (distance >= least) continue;
            (best, least) = (candidate, distance);
        }
        best ??= part;
        return best == null ? "" : $" Did you mean {best}?";
    }

    private static int Distance(string a, string b, int limit)
    {
        // The distance is at least the difference in length, so the table isn't needed here.
        if (Math.Abs(a.Length - b.Length) >= limit) return limit;
        int[] row = [.. Enumerable.Range(0, b.Length + 1)];
        for (int i = 1; i <= a.Length; i++)
        {
            int corner = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
            {
                // Here row[j] still holds the previous row's value and corner the one diagonally
                // before it, so a single array is enough.
                int next = Math.Min(Math.Min(row[j], row[j - 1]) + 1, corner + (a[i - 1] == b[j - 1] ? 0 : 1));
                (corner, row[j]) = (row[j], next);
            }
        }
        return row[b.Length];
    }
}
