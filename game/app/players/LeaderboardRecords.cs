using System.Collections;
using Services;

namespace Stellan.Beta;

/// <summary>Places of a ranking, as they were when they were downloaded.</summary>
public sealed class LeaderboardRecords(IEnumerable<LeaderboardEntry> entries) : IReadOnlyList<LeaderboardEntry>
{
    private readonly LeaderboardEntry[] _entries = [.. entries];

    public LeaderboardEntry this[int index] => _entries[index];

    public int Count => _entries.Length;

    /// <summary>Server time of the download.</summary>
    public DateTime Timestamp { get; } = ProjectManager.I.ServerTime.UtcNow;

    public IEnumerator<LeaderboardEntry> GetEnumerator() => _entries.AsEnumerable().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
