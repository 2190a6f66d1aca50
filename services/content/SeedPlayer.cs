/*
 * Keeps the sheet row of each player, so that leaderboards can later ask for score columns by
 * name. ReadAll checks the nicknames and numbers the players, and Find links rows of other sheets
 * to them by nickname. Faulty rows are reported but stay in the list.
 */
using System.Globalization;

namespace Services;

/// <summary>Another player on the leaderboards and in the chat, from <c>players.tsv</c>.</summary>
internal sealed class SeedPlayer(SheetRow row, int index)
{
    /// <summary>
    /// The index fills the seven digits of the fraction, so 12 gives .0000012. It comes from the
    /// position in the sheet, so inserting a row changes the ids of all players after it.
    /// </summary>
    public string InDate { get; } = string.Create(CultureInfo.InvariantCulture, $"2024-01-01T00:00:00.{index:0000000}Z");
    public string Nickname { get; } = row["Nickname"];
    public string Portrait { get; } = row["Portrait"];

    public static List<SeedPlayer> ReadAll(ContentFolder folder)
    {
        string[] required = ["Nickname", "Prefix", "Suffix", "Portrait", "Background", "Foreground", "TourScore", "ArenaScore", "Land"];
        var players = new List<SeedPlayer>();
        foreach (var row in Sheet.Read(folder, folder.PathOf("players.tsv"), required).Rows)
        {
            // The text format of profiles has no escape sequences.
            if (row["Nickname"].Length == 0 || row["Nickname"].IndexOfAny([';', '\\', '<', '>']) >= 0)
                row.Report("Nickname is empty or holds one of ; \\ < >");
            // Find returns the first player with a nickname, so a second one could never be
            // reached. The comparison is case-sensitive.
            if (players.Any(player => player.Nickname == row["Nickname"]))
                row.Report($"the player {row["Nickname"]} stands here twice");
            // The id joins two cells with a space: score 120 and land Forest give "120 Forest".
            row.Refer("Progress", $"{row["TourScore"]} {row["Land"]}");
            players.Add(new SeedPlayer(row, players.Count + 1));
        }
        return players;
    }

    public static SeedPlayer? Find(List<SeedPlayer> players, SheetRow row)
    {
        var found = players.Find(player => player.Nickname == row["Nickname"]);
        if (found == null)
            row.Report($"players.tsv has no player {row["Nickname"]}");
        return found;
    }

    /// <summary>
    /// Lets Leaderboard.Read report an unknown column, which would otherwise read as empty text or
    /// 0 without an error.
    /// </summary>
    public bool Has(string column) => row.Has(column);

    public long Number(string column) => row.Number(column);

    /// <summary>Returns the public profile that players upload with a score.</summary>
    public string ProfileText(IEnumerable<string> extraColumns) => string.Join('\t',
        InDate,
        $"{Nickname};{row["Prefix"]};{row["Suffix"]}",
        $"{Portrait};{row["Background"]};{row["Foreground"]}",
        $"{row["TourScore"]};{row["ArenaScore"]}",
        string.Join(';', extraColumns.Select(column => row[column])));
}
