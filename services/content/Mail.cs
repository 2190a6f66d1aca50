using System.Globalization;

namespace Services;

/// <summary>A mail that every account gets once, or after each season in which it has a place in a ranking.</summary>
/// <param name="Id">Its identity; an account that received it never sees it again, also when the text changes.</param>
/// <param name="AfterDays">Days between the day from which the account's mail counts and this one.</param>
/// <param name="Ranking">The ranking whose places it pays; empty for others.</param>
internal sealed record Mail(string Id, PostType Type, Dictionary<string, Wording> Words, int AfterDays, int LastsDays, string Ranking, List<Attachment> Items)
{
    /// <summary>The end of the season that it pays, and the player's place.</summary>
    private (DateTimeOffset At, int Place)? SeasonEnd { get; init; }

    public static Mail Read(XmlRecord record, List<Leaderboard> leaderboards)
    {
        var mail = new Mail(
            record.Id, record.Choice<PostType>("type"), Wording.ReadAll(record),
            record.Days("afterDays", 0), record.Days("lastsDays", 30), record.Text("ranking", ""), Attachment.ReadAll(record));
        if (mail.Ranking.Length > 0 && !leaderboards.Exists(board => board.Uuid == mail.Ranking))
            record.Report($"there is no leaderboard {mail.Ranking}");
        return mail;
    }

    /// <summary>The mail for one season, with the first thing that the place gets.</summary>
    public Mail After(SeasonCalendar season, int place) => this with
    {
        Id = season.Fill($"{Id}.{{season}}"),
        Items = [.. Items.Where(item => place <= item.ToPlace).Take(1)],
        SeasonEnd = (season.MonthEnd, place),
    };

    public DateTimeOffset SentAt(DateTimeOffset from) => SeasonEnd?.At ?? from.AddDays(AfterDays);

    public bool IsOpen(DateTimeOffset from, DateTimeOffset now) =>
        SentAt(from) <= now && now < SentAt(from).AddDays(LastsDays);

    public object ToReply(DateTimeOffset from, string receiver, string language, string receipt)
    {
        var words = Words.GetValueOrDefault(language, Words["en"]);
        return new
        {
            inDate = Id,
            title = words.Title,
            content = words.Content.Replace("{place}", SeasonEnd?.Place.ToString(CultureInfo.InvariantCulture)),
            author = words.Author,
            rankType = "user",
            nickname = receiver,
            reservationDate = SentAt(from),
            sentDate = SentAt(from),
            expirationDate = SentAt(from).AddDays(LastsDays),
            items = Items.Select(item => item.ToReply(receipt)),
        };
    }
}
