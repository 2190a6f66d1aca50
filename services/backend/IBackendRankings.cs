namespace Services;

/// <summary>Leaderboards, and the scores among which rivals are found.</summary>
public interface IBackendRankings
{
    /// <summary>Rows describing each leaderboard ("uuid", "title", "table", "column"...); a single one stands under "row" instead.</summary>
    BackendCall GetLeaderboards();

    /// <summary>Rows for <see cref="LeaderboardEntry.ReadAll"/>, best first, and the "totalCount" of all places.</summary>
    BackendCall GetLeaderboardPage(string uuid, int limit, int offset);

    /// <summary>The caller's entry with up to <paramref name="gap"/> neighbours on each side; "404" without an entry.</summary>
    BackendCall GetOwnLeaderboardEntry(string uuid, int gap);

    /// <summary>Updates the caller's row of the leaderboard's table and takes its "score" and "extraData" into the ranking.</summary>
    BackendCall UpdateLeaderboardScore(string uuid, string table, string rowInDate, BackendParam row);

    BackendCall SetRandomInformation(string uuid, long score);
    BackendCall DeleteRandomInformation(string uuid);

    /// <summary>Some of the other players whose scores lie within the range around the given one, by chance, but more often those whose parties are worth about as much as the caller's: rows of "gamerInDate" and "score". Where nobody is in the range, the nearest.</summary>
    BackendCall GetRandomInformation(string uuid, long score, int range, int count);
}
