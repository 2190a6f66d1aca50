namespace Services;

/// <summary>An entry of a leaderboard, with all values as texts.</summary>
/// <param name="Index">Position from 0 for the best. Entries with equal scores have the same rank, but different indices.</param>
/// <param name="ExtraData">Text that was uploaded with the score.</param>
public sealed record LeaderboardEntry(string GamerInDate, string Nickname, string Score, string Index, string Rank, string ExtraData, string ExtraName)
{
    public static List<LeaderboardEntry> ReadAll(BackendReturnObject reply) =>
        [.. reply.Rows.Select(row => new LeaderboardEntry(
            row.GetText("gamerInDate"), row.GetText("nickname"), row.GetText("score"), row.GetText("index"),
            row.GetText("rank"), row.GetText("extraData"), row.GetText("extraName")))];
}
