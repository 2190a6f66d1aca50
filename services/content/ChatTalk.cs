namespace Services;

/// <summary>A chat line of another player, in two languages.</summary>
internal sealed record ChatLine(SeedPlayer Player, string Text, string Korean)
{
    public string In(string language) => language == "ko" ? Korean : Text;
}

/// <summary>A chat topic: one line, or several that belong together.</summary>
/// <param name="When">
/// Words for the times at which the topic fits (see <see cref="ChatMoment"/>), or words of the player that it answers. An answer is never
/// used otherwise.
/// </param>
internal sealed record ChatTalk(IReadOnlyList<string> When, List<ChatLine> Lines)
{
    private const string Always = "any", Heard = "heard:";

    /// <summary>Identifies the topic: the text of its first line.</summary>
    public string Id => Lines[0].Text;

    public bool IsAnswer => When.Any(static word => word.StartsWith(Heard, StringComparison.Ordinal));

    public bool IsAnswerTo(string word) => When.Contains(Heard + word);

    /// <summary>Reads all topics. A row with an entry in the first column begins a topic, and the rows after it continue it.</summary>
    public static List<ChatTalk> ReadAll(ContentFolder folder, List<SeedPlayer> players)
    {
        var talks = new List<ChatTalk>();
        foreach (var row in Sheet.Read(folder, folder.PathOf("chat.tsv"), "When", "Nickname", "Text", "Korean").Rows)
        {
            string[] when = row.List("When");
            foreach (string word in when.Where(static word => word != Always && !word.StartsWith(Heard, StringComparison.Ordinal) && !ChatMoment.Knows(word)))
                row.Report($"When is {word}, no moment that the chat knows");
            if (SeedPlayer.Find(players, row) is not { } player)
                continue;
            if (when.Length > 0 && talks.Exists(talk => talk.Id == row["Text"]))
                row.Report("another talk begins with the same words");
            if (when.Length > 0 || talks.Count == 0)
                talks.Add(new ChatTalk(when, []));
            talks[^1].Lines.Add(new ChatLine(player, row["Text"], row["Korean"]));
        }
        return talks;
    }
}
