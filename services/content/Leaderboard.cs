using System.Text.Json;

namespace Services;

/// <summary>A leaderboard for one column of a table, with the entries of the other players.</summary>
internal sealed class Leaderboard
{
    public required string Uuid { get; init; }
    public required string Title { get; init; }
    public required string Table { get; init; }
    public required string Column { get; init; }
    public required string Date { get; init; }

    /// <summary>Percentage of their final scores with which the other players start a season.</summary>
    public required int StartsAt { get; init; }

    /// <summary>Other players at the end of the season: in-date, nickname, score and profile.</summary>
    public required List<(string InDate, string Nickname, long Score, string ExtraData)> Entries { get; init; }

    public static Leaderboard Read(XmlRecord record, List<SeedPlayer> players)
    {
        string scores = record.Text("scores");
        string[] extras = record.Text("extras", "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        foreach (string column in extras.Prepend(scores).Where(column => players.Exists(player => !player.Has(column))))
            record.Report($"players.tsv has no column {column}");

        return new Leaderboard
        {
            Uuid = record.Text("uuid"), Title = record.Text("title"), Table = record.Text("table"), Column = record.Text("column", "score"),
            Date = record.Choice<LeaderboardPeriod>("date").ToString(), StartsAt = record.Number("startsAt", 100),
            Entries = [.. players.Select(player => (player.InDate, player.Nickname, player.Number(scores), player.ProfileText(extras)))],
        };
    }

    /// <summary>Returns the other players with their scores at the given time.</summary>
    public IEnumerable<(string InDate, string Nickname, long Score, string ExtraData)> EntriesAt(DateTimeOffset now) =>
        Entries.Select(entry => entry with { Score = ScoreAt(entry.Score, now) });

    /// <summary>
    /// Returns the score that a player has at the given time, from the score at the end of the season. The other players' scores rise
    /// evenly during a season.
    /// </summary>
    public long ScoreAt(long score, DateTimeOffset now)
    {
        var season = new SeasonCalendar(now);
        return (long)(score * (1 - (100 - StartsAt) / 100.0 * ((season.MonthEnd - now.UtcDateTime) / (season.MonthEnd - season.MonthStart))));
    }

    public JsonElement ToReply(SeasonCalendar calendar) => JsonSerializer.SerializeToElement(new
    {
        uuid = calendar.Fill(Uuid),
        title = Title,
        table = Table,
        column = Column,
        extraDataColumn = "extraData",
        extraDataType = "string",
        order = "DESC",
        rankType = "USER",
        isDivision = "false",
        date = Date,
        isReset = Date == nameof(LeaderboardPeriod.MONTH) ? "true" : "false",
        initializationTime = "00:00",
        rankStartDateAndTime = calendar.MonthStart.ToString("o"),
        rankEndDateAndTime = calendar.MonthEnd.ToString("o"),
        rewardPostTitle = Title,
    });
}

/// <summary>Period after which a leaderboard is reset.</summary>
internal enum LeaderboardPeriod { MONTH, INFINITY }
