namespace Services;

/// <summary>Something that another player says.</summary>
internal sealed record ChatLine(SeedPlayer Player, string Text)
{
    public static List<ChatLine> ReadAll(ContentFolder folder, List<SeedPlayer> players)
    {
        var lines = new List<ChatLine>();
        foreach (var row in Sheet.Read(folder, folder.PathOf("chat.tsv"), "Nickname", "Text").Rows)
        {
            if (SeedPlayer.Find(players, row) is { } player)
                lines.Add(new ChatLine(player, row["Text"]));
        }
        return lines;
    }
}
