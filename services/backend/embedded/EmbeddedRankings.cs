/*
 * Builds leaderboards at each request by merging the accounts' stored scores with the authored
 * entries and deriving places from the sorted order; no place is stored. Scores are kept under a
 * board's uuid as filled in for a season, so the clock decides which board a uuid names.
 * StandingsOf feeds the pages, the window around the player and the final places that ranking
 * prizes depend on. Random information is a separate list, from which opponents are drawn by score
 * and strength.
 */
using System.Globalization;

namespace Services;

/// <summary>Ranks this computer's accounts among the authored players.</summary>
internal sealed class EmbeddedRankings(EmbeddedBackend backend) : IBackendRankings
{
    /// <summary>Rivals whose strength differs from the player's by up to about this fraction are equally likely.</summary>
    private const double Alike = 0.2;

    /// <summary>
    /// An account's stored score or an authored entry, in one shape so that both sort together.
    /// </summary>
    private readonly record struct Standing(string InDate, string Nickname, long Score, string ExtraData);

    public BackendCall GetLeaderboards() => backend.PlayerCall(_ =>
    {
        var calendar = new SeasonCalendar(backend.Clock.Now);
        var rows = backend.Content.Leaderboards.ConvertAll(board => board.ToReply(calendar));
        // One board comes back as an object under row; several, or none, come back as a list of
        // rows.
        return rows.Count == 1 ? Reply.Of(new { row = rows[0] }) : Reply.OfRows(rows.Cast<object>());
    });

    public BackendCall GetLeaderboardPage(string uuid, int limit, int offset) => backend.PlayerCall(_ =>
    {
        var standings = StandingsOf(uuid);
        // totalCount covers the whole board, so an offset past its end gives no rows but still the
        // full count.
        return new BackendReturnObject
        {
            Rows = Reply.OfRows(RowsOf(standings).Skip(offset).Take(limit)).Rows,
            ReturnValue = Reply.Of(new { totalCount = standings.Count }).ReturnValue,
        };
    });

    public BackendCall GetOwnLeaderboardEntry(string uuid, int gap) => backend.PlayerCall(me =>
    {
        var standings = StandingsOf(uuid);
        int index = standings.FindIndex(standing => standing.InDate == me);
        if (index < 0)
            throw Refusal.NotFound("rank");
        // At index 1 with a gap of 3, first is 0 and 1 + 3 + 1 - 0 = 5 rows are taken, 0 to 4.
        // Without the lower bound, first would be -2 and 7 rows would be taken.
        int first = Math.Max(0, index - gap);
        return Reply.OfRows(RowsOf(standings).Skip(first).Take(index + gap + 1 - first));
    });

    public BackendCall UpdateLeaderboardScore(string uuid, string table, string rowInDate, BackendParam row) => backend.PlayerCall(me =>
    {
        var board = Find(uuid);
        if (board.Table != table)
            throw Refusal.BadParameter("The leaderboard ranks another table.");
        // Accepts whole numbers such as 1200 or -5. A text such as 12.5, an empty one or one with
        // spaces is refused before anything is written.
        if (!long.TryParse(row.TextOf(board.Column), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long score))
            throw Refusal.BadParameter("The row has no score.");
        return backend.Data.InTransaction(() =>
        {
            // Throws if the player has no such row, so the score is stored only after the row it
            // ranks was updated.
            backend.OwnRows.Update(me, table, RowFilter.InDate(rowInDate), row);
            backend.Data.Execute("insert or replace into scores values ($0, $1, $2, $3)", uuid, me, score, row.TextOf("extraData"));
            return Reply.Done;
        });
    });

    public BackendCall SetRandomInformation(string uuid, long score) => backend.PlayerCall(me =>
    {
        backend.Data.Execute("insert or replace into randomInformation values ($0, $1, $2)", uuid, me, score);
        return Reply.Done;
    });

    public BackendCall DeleteRandomInformation(string uuid) => backend.PlayerCall(me =>
    {
        backend.Data.Execute("delete from randomInformation where tableUuid = $0 and owner = $1", uuid, me);
        return Reply.Done;
    });

    public BackendCall GetRandomInformation(string uuid, long score, int range, int count) => backend.PlayerCall(me =>
    {
        var players = backend.Data.Read(
            "select owner, score from randomInformation where tableUuid = $0 and owner <> $1",
            row => (InDate: row.GetString(0), Score: row.GetInt64(1)), uuid, me);
        // After the start of a season, rivals have lost as many points as the player who looks for them, so that equals stay together.
        var season = backend.Content.Leaderboards.Find(board => board.Date == nameof(LeaderboardPeriod.MONTH));
        // Without a monthly leaderboard, rivals keep their authored score.
        players.AddRange(backend.Content.Rivals.Select(rival => (rival.InDate, season?.ScoreAt(rival.Score, backend.Clock.Now) ?? rival.Score)));

        // A player who leads by more than the range still gets as many rivals, the nearest ones.
        double reach = Math.Max(range, players.Select(DistanceOf).Order().Take(count).LastOrDefault()), strength = 1 + backend.OwnRows.StrengthOf(me);
        // Scores say little at the start of a season, or about a player who joins it late: rivals of similar strength are more likely.
        var drawn = players.Where(player => DistanceOf(player) <= reach).OrderBy(player => backend.Chance.NextDouble() * Math.Pow(UnlikenessOf(player.InDate), 3));
        return Reply.OfRows(drawn.Take(count).Select(player => new { gamerInDate = player.InDate, score = player.Score }));

        // Converts before subtracting, because the difference of two distant long values could
        // overflow.
        double DistanceOf((string InDate, long Score) player) => Math.Abs((double)player.Score - score);
        // Adding 1 keeps the logarithm finite for a strength of 0. Example: a rival 1.2 times as
        // strong gives 0.18, raised to 0.2 and cubed to 0.008; one twice as strong gives 0.69,
        // cubed to 0.33. The random sort key of the second is then about 40 times as large on
        // average, so it's seldom among the first.
        double UnlikenessOf(string player) => Math.Max(Alike, Math.Abs(Math.Log((1 + backend.OwnRows.StrengthOf(player)) / strength)));
    });

    /// <summary>Returns the player's place at the end of the season, or null for a player without a score.</summary>
    public int? FinalPlaceOf(string me, string ranking, SeasonCalendar season)
    {
        // The stored scores are looked up by the uuid filled in for that season, the authored
        // entries by the unfilled one. The ranking must exist in the content, or First throws.
        var standings = StandingsOf(season.Fill(ranking), backend.Content.Leaderboards.First(board => board.Uuid == ranking).Entries);
        int index = standings.FindIndex(standing => standing.InDate == me);
        // Equal scores share the best place: with 900, 700 and 700, the player at index 2 gets
        // place 2.
        return index < 0 ? null : standings.FindIndex(other => other.Score == standings[index].Score) + 1;
    }

    private List<Standing> StandingsOf(string uuid) => StandingsOf(uuid, Find(uuid).EntriesAt(backend.Clock.Now));

    private List<Standing> StandingsOf(string uuid, IEnumerable<(string InDate, string Nickname, long Score, string ExtraData)> others)
    {
        // The join leaves out scores whose owner has no accounts row.
        var standings = backend.Data.Read(
            "select owner, nickname, score, extraData from scores join accounts on owner = inDate where board = $0",
            row => new Standing(row.GetString(0), row.GetString(1), row.GetInt64(2), row.GetString(3)), uuid);
        standings.AddRange(others.Select(entry => new Standing(entry.InDate, entry.Nickname, entry.Score, entry.ExtraData)));
        // Ties are ordered by inDate, so that successive pages cut the same list and no player is
        // repeated or skipped between them while the scores stay the same.
        return [.. standings.OrderByDescending(standing => standing.Score).ThenBy(standing => standing.InDate, StringComparer.Ordinal)];
    }

    /// <summary>
    /// index counts from 0 and differs for each row, while rank counts from 1 and is shared by
    /// ties: 900, 700, 700, 500 get ranks 1, 2, 2, 4. It's searched in the whole list, so a page
    /// from the middle still shows true places.
    /// </summary>
    private static IEnumerable<object> RowsOf(List<Standing> standings) => standings.Select((standing, index) => new
    {
        gamerInDate = standing.InDate,
        nickname = standing.Nickname,
        score = standing.Score,
        index,
        rank = standings.FindIndex(other => other.Score == standing.Score) + 1,
        extraData = standing.ExtraData,
    });

    private Leaderboard Find(string uuid)
    {
        var calendar = new SeasonCalendar(backend.Clock.Now);
        // Compares with the uuids of the current season, so for a board whose uuid changes by
        // season, that of a past season is refused.
        return backend.Content.Leaderboards.Find(board => calendar.Fill(board.Uuid) == uuid) ?? throw Refusal.BadParameter("unknown leaderboard");
    }
}
