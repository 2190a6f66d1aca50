namespace Services;

/// <summary>Leaderboards, and the scores by which rivals are found.</summary>
public interface IBackendRankings
{
    /// <summary>
    /// Returns one row for each leaderboard ("uuid", "title", "table", "column" and others). If there is only one, it is returned as "row"
    /// instead.
    /// </summary>
    BackendCall GetLeaderboards();

    /// <summary>
    /// Returns rows for <see cref="LeaderboardEntry.ReadAll"/>, best first, and the number of all entries as "totalCount".
    /// </summary>
    BackendCall GetLeaderboardPage(string uuid, int limit, int offset);

    /// <summary>Returns the caller's entry with up to <paramref name="gap"/> neighbours on each side; "404" if there is no entry.</summary>
    BackendCall GetOwnLeaderboardEntry(string uuid, int gap);

    /// <summary>Updates the caller's row in the leaderboard's table, and copies its "score" and "extraData" to the leaderboard.</summary>
    BackendCall UpdateLeaderboardScore(string uuid, string table, string rowInDate, BackendParam row);

    BackendCall SetRandomInformation(string uuid, long score);
    BackendCall DeleteRandomInformation(string uuid);

    /// <summary>
    /// Draws other players whose scores lie within the range around the given one, as rows of "gamerInDate" and "score". Players whose
    /// parties are about as strong as the caller's are more likely. If no score lies within the range, the nearest player is returned.
    /// </summary>
    BackendCall GetRandomInformation(string uuid, long score, int range, int count);
}
