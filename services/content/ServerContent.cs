namespace Services;

/// <summary>
/// What the server offers to all players, authored in <c>content/server/</c>. The content is read once and never written.
/// </summary>
public sealed class ServerContent
{
    internal ServerSettings Settings { get; private init; } = new();
    internal Dictionary<string, List<TitleDataRow>> Charts { get; } = [];
    internal Dictionary<string, DrawTable> Draws { get; } = [];
    public List<BackendGroup> Groups { get; } = [];
    internal List<SeedPlayer> Players { get; } = [];
    internal List<Rival> Rivals { get; } = [];
    internal List<Leaderboard> Leaderboards { get; } = [];
    internal List<Mail> Mails { get; } = [];
    internal List<NewsItem> Events { get; } = [];
    internal List<NewsItem> Notices { get; } = [];
    internal List<Coupon> Coupons { get; } = [];
    internal List<ChatTalk> ChatTalks { get; } = [];
    internal Dictionary<string, string> ReportReasons { get; } = [];

    /// <summary>References to definitions of the game, which the game checks.</summary>
    public IReadOnlyList<ContentReference> References { get; private set; } = [];

    /// <exception cref="ServerContentException">The content has errors. The message names each with its file and line.</exception>
    public static ServerContent Load(string path)
    {
        var folder = new ContentFolder(path);
        var content = new ServerContent { Settings = ServerSettings.Read(folder) };

        foreach (string file in folder.Files("charts", "*.tsv"))
            content.Charts[Path.GetFileNameWithoutExtension(file)] = TitleDataRow.ReadAll(folder, file);
        foreach (string file in folder.Files("draws", "*.tsv"))
            content.Draws[Path.GetFileNameWithoutExtension(file)] = DrawTable.Read(folder, file);

        content.ReadGroups(folder);
        content.Players.AddRange(SeedPlayer.ReadAll(folder));
        content.Rivals.AddRange(Rival.ReadAll(folder, content.Players));
        content.ChatTalks.AddRange(ChatTalk.ReadAll(folder, content.Players));

        foreach (var row in Sheet.Read(folder, folder.PathOf("report-reasons.tsv"), "Key", "Text").Rows)
            content.ReportReasons[row["Key"]] = row["Text"];

        ReadEach(folder, "leaderboards", "Leaderboard", content.Leaderboards, record => Leaderboard.Read(record, content.Players));
        ReadEach(folder, "mails", "Mail", content.Mails, record => Mail.Read(record, content.Leaderboards));
        ReadEach(folder, "events", "Event", content.Events, record => NewsItem.Read(record, "events"));
        ReadEach(folder, "notices", "Notice", content.Notices, record => NewsItem.Read(record, "notices"));
        ReadEach(folder, "coupons", "Coupon", content.Coupons, Coupon.Read);

        content.References = folder.References;
        folder.ThrowIfFaulty();
        return content;
    }

    private void ReadGroups(ContentFolder folder)
    {
        string file = folder.PathOf("groups.tsv");
        foreach (var row in Sheet.Read(folder, file, "Uuid", "Name", "MemberCount").Rows)
            Groups.Add(new BackendGroup(row["Uuid"], row["Name"], (int)row.Number("MemberCount")));
        // The game's start-up waits until the player has a group.
        if (Groups.Count == 0)
            folder.Report(file, 1, "there must be a group to join");
    }

    private static void ReadEach<T>(ContentFolder folder, string subfolder, string element, List<T> items, Func<XmlRecord, T> read)
    {
        foreach (string file in folder.Files(subfolder, "*.xml"))
        {
            if (XmlRecord.Read(folder, file, element) is not { } record)
                continue;
            items.Add(read(record));
            record.Finish();
        }
    }
}

/// <summary>A reference from the server's content to something in the game.</summary>
/// <param name="Kind">
/// "Currency", "Character", "Item", "Property", "Progress" for a tour's score and the name of its land, or "Drop" for a character or item
/// that can be drawn.
/// </param>
public sealed record ContentReference(string Kind, string Id, string File, int Line);
