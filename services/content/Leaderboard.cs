using System.Text.Json;

namespace Services;

/// <summary>A ranking of one column of one table, with the other players' entries.</summary>
internal sealed class Leaderboard
{
    public required string Uuid { get; init; }
    public required string Title { get; init; }
    public required string Table { get; init; }
    public required string Column { get; init; }
    public required string Date { get; init; }

    /// <summary>The others begin a season with so many percent of the points with which they end it.</summary>
    public required int StartsAt { get; init; }

    /// <summary>The other players as they stand in the end: in-date, nickname, score and profile.</summary>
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

    /// <summary>The other players now.</summary>
    public IEnumerable<(string InDate, string Nickname, long Score, string ExtraData)> EntriesAt(DateTimeOffset now) =>
        Entries.Select(entry => entry with { Score = ScoreAt(entry.Score, now) });

    /// <summary>What is left now of points with which a season ends: the others gather theirs in its course.</summary>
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

/// <summary>When a ranking starts anew.</summary>
internal enum LeaderboardPeriod { MONTH, INFINITY }
