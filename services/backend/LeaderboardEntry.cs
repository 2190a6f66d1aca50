namespace Services;

/// <summary>One place on a leaderboard, all as text.</summary>
/// <param name="Index">Position, the best is 0. Equal scores share a rank but not an index.</param>
/// <param name="ExtraData">The text uploaded with the score.</param>
public sealed record LeaderboardEntry(string GamerInDate, string Nickname, string Score, string Index, string Rank, string ExtraData, string ExtraName)
{
    public static List<LeaderboardEntry> ReadAll(BackendReturnObject reply) =>
        [.. reply.Rows.Select(row => new LeaderboardEntry(
            row.GetText("gamerInDate"), row.GetText("nickname"), row.GetText("score"), row.GetText("index"),
            row.GetText("rank"), row.GetText("extraData"), row.GetText("extraName")))];
}
