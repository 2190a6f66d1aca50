using System.Text.Json;
using Services;

namespace Stellan.Beta;

/// <summary>A player whom the server has chosen at random among those with a similar score.</summary>
public sealed class RandomInformation : IDisposable
{
    public const string OwnerInDateKey = "gamerInDate", ScoreKey = "score", GuildInDateKey = "guildInDate", GuildNameKey = "guildName";

    public string? UserInDate { get; private set; }
    public long Score { get; private set; }

    /// <summary>Id of the player's guild; null without one.</summary>
    public string? GUildInDate { get; private set; }

    /// <summary>Name of the player's guild; null without one.</summary>
    public string? GuildName { get; private set; }

    /// <exception cref="FormatException">The row has no player or no score.</exception>
    public static RandomInformation Parse(JsonElement json) => new()
    {
        UserInDate = TextOf(json, OwnerInDateKey) ?? throw new FormatException($"no {OwnerInDateKey}"),
        Score = long.Parse(json.GetText(ScoreKey), CultureInfo.InvariantCulture),
        GUildInDate = TextOf(json, GuildInDateKey),
        GuildName = TextOf(json, GuildNameKey),
    };

    /// <summary>
    /// Reads the players by their ids. If a player has several rows, the first one counts. Rows that can't be read are skipped.
    /// </summary>
    public static Dictionary<string, RandomInformation> ParseDictionary(BackendReturnObject result)
    {
        var players = new Dictionary<string, RandomInformation>(StringComparer.Ordinal);
        foreach (var row in result.Rows)
        {
            try
            {
                var player = Parse(row);
                players.TryAdd(player.UserInDate!, player);
            }
            catch (Exception e) when (e is FormatException or OverflowException)
            {
                Log.Warning($"[{nameof(RandomInformation)}.{nameof(ParseDictionary)}] row left out; {e.Message}");
            }
        }
        return players;
    }

    public override string ToString() => JsonSerializer.Serialize(this);

    public void Dispose() => (UserInDate, Score, GUildInDate, GuildName) = (null, 0, null, null);

    private static string? TextOf(JsonElement json, string key) => json.GetText(key) is { Length: > 0 } text ? text : null;
}
