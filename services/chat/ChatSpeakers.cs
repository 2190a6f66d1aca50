using System.Globalization;

namespace Services;

internal static class ChatSpeakers
{
    private const string ProgressScore = "ProgressScore", ProgressRank = "ProgressRank";

    /// <summary>Returns the players who write in the chat by name, with the data that their own games would send.</summary>
    public static Dictionary<string, ChatPlayer> Of(ServerContent content, string language) =>
        content.ChatTalks.SelectMany(talk => talk.Lines).Select(line => line.Player).Distinct().ToDictionary(player => player.Nickname, player => new ChatPlayer
        {
            GamerName = player.Nickname,
            Avatar = player.Portrait,
            Language = language,
            Metadata = new()
            {
                ["UUID"] = player.InDate,
                [ProgressScore] = player.Number("TourScore").ToString(CultureInfo.InvariantCulture),
                ["SeasonScore"] = player.Number("ArenaScore").ToString(CultureInfo.InvariantCulture),
                ["UserIndate"] = player.InDate,
            },
        });

    /// <summary>Updates a speaker's rank, because the player may have overtaken the speaker.</summary>
    public static void Rank(ChatPlayer speaker, ChatPlayer me, ServerContent content)
    {
        long score = ScoreOf(speaker);
        int better = content.Players.Count(player => player.Number("TourScore") > score) + (ScoreOf(me) > score ? 1 : 0);
        speaker.Metadata[ProgressRank] = (better + 1).ToString(CultureInfo.InvariantCulture);
    }

    private static long ScoreOf(ChatPlayer player) =>
        long.TryParse(player.Metadata.GetValueOrDefault(ProgressScore), CultureInfo.InvariantCulture, out long score) ? score : -1;
}
