namespace Services;

/// <summary>A mail that every account gets once.</summary>
/// <param name="Id">Its identity; an account that received it never sees it again, also when the text changes.</param>
/// <param name="AfterDays">Days between the day from which the account's mail counts and this one.</param>
internal sealed record Mail(string Id, PostType Type, Dictionary<string, Wording> Words, int AfterDays, int LastsDays, List<Attachment> Items)
{
    public static Mail Read(XmlRecord record) => new(
        record.Id, record.Choice<PostType>("type"), Wording.ReadAll(record),
        record.Days("afterDays", 0), record.Days("lastsDays", 30), Attachment.ReadAll(record));

    public DateTimeOffset SentAt(DateTimeOffset from) => from.AddDays(AfterDays);

    public bool IsOpen(DateTimeOffset from, DateTimeOffset now) =>
        SentAt(from) <= now && now < SentAt(from).AddDays(LastsDays);

    public object ToReply(DateTimeOffset from, string receiver, string language, string receipt)
    {
        var words = Words.GetValueOrDefault(language, Words["en"]);
        return new
        {
            inDate = Id,
            title = words.Title,
            content = words.Content,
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
