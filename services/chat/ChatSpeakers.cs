using System.Globalization;

namespace Services;

internal static class ChatSpeakers
{
    /// <summary>The players who have something to say, by name, described as their own game would describe them.</summary>
    public static Dictionary<string, ChatPlayer> Of(ServerContent content)
    {
        var ranking = content.Players.OrderByDescending(player => player.Number("TourScore")).ToList();
        return content.ChatLines.Select(line => line.Player).Distinct().ToDictionary(player => player.Nickname, player => new ChatPlayer
        {
            GamerName = player.Nickname,
            Avatar = player.Portrait,
            Language = "en",
            Metadata = new()
            {
                ["UUID"] = player.InDate,
                ["ProgressScore"] = player.Number("TourScore").ToString(CultureInfo.InvariantCulture),
                ["ProgressRank"] = (ranking.IndexOf(player) + 1).ToString(CultureInfo.InvariantCulture),
                ["SeasonScore"] = player.Number("ArenaScore").ToString(CultureInfo.InvariantCulture),
                ["UserIndate"] = player.InDate,
            },
        });
    }
}
