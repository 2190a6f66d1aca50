using System.Globalization;

namespace Services;

/// <summary>A mail that each account receives once, or after each season in which it has a place on a leaderboard.</summary>
/// <param name="Id">Identity of the mail. An account that has received it never sees it again, even if its text changes.</param>
/// <param name="AfterDays">Number of days between the time from which the account's mail counts and the arrival of this mail.</param>
/// <param name="Ranking">Leaderboard for whose places the mail is; empty for any other mail.</param>
internal sealed record Mail(string Id, PostType Type, Dictionary<string, Wording> Words, int AfterDays, int LastsDays, string Ranking, List<Attachment> Items)
{
    /// <summary>End of the season for which the mail is, and the player's place.</summary>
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

    /// <summary>Returns the mail for one season, with the first attachment that the place is good enough for.</summary>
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
