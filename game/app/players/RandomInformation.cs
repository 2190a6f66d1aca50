using System.Text.Json;
using Services;

namespace Stellan.Beta;

/// <summary>A player whom the server drew by chance among those of a like score.</summary>
public sealed class RandomInformation : IDisposable
{
    public const string OwnerInDateKey = "gamerInDate", ScoreKey = "score", GuildInDateKey = "guildInDate", GuildNameKey = "guildName";

    public string? UserInDate { get; private set; }
    public long Score { get; private set; }

    /// <summary>Null without a guild.</summary>
    public string? GUildInDate { get; private set; }

    /// <summary>Null without a guild.</summary>
    public string? GuildName { get; private set; }

    /// <exception cref="FormatException">The row has no player or no score.</exception>
    public static RandomInformation Parse(JsonElement json) => new()
    {
        UserInDate = TextOf(json, OwnerInDateKey) ?? throw new FormatException($"no {OwnerInDateKey}"),
        Score = long.Parse(json.GetText(ScoreKey), CultureInfo.InvariantCulture),
        GUildInDate = TextOf(json, GuildInDateKey),
        GuildName = TextOf(json, GuildNameKey),
    };

    /// <summary>By the players' ids. A player's first row counts; one that can't be read is left out.</summary>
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
