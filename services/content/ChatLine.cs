/*
 * Reads what the other players say from chat.tsv, in file order.
 */
namespace Services;

/// <summary>Something that another player says, in two languages.</summary>
internal sealed record ChatLine(SeedPlayer Player, string Text, string Korean)
{
    public static List<ChatLine> ReadAll(ContentFolder folder, List<SeedPlayer> players)
    {
        var lines = new List<ChatLine>();
        foreach (var row in Sheet.Read(folder, folder.PathOf("chat.tsv"), "Nickname", "Text", "Korean").Rows)
        {
            // A row for which no player is found adds no line.
            if (SeedPlayer.Find(players, row) is { } player)
                lines.Add(new ChatLine(player, row["Text"], row["Korean"]));
        }
        return lines;
    }

    /// <summary>
    /// Only "ko" selects Korean; every other value, even "KO", gets Text.
    /// </summary>
    public string In(string language) => language == "ko" ? Korean : Text;
}
