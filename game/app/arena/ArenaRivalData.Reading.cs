using System.Text.Json;
using Services;

namespace Wendmoor.Fablewick.Types;

// Reads the parties that other players have stored. Rows that are incomplete or have an empty place are skipped, so that the others can
// still be shown.
public sealed partial record ArenaRivalData
{
    /// <summary>
    /// Highest number that is accepted. The game never writes a higher one, and the scores of all parties together still fit into an int.
    /// </summary>
    private const int MostNumber = 400_000_000;

    /// <summary>Reads the parties by their owners' ids. Returns false if the answer has no rows.</summary>
    public static bool TryParseDictionary(BackendReturnObject reply, [NotNullWhen(true)] out Dictionary<string, ArenaRivalData>? rivals)
    {
        const string place = $"[{nameof(ArenaRivalData)}.{nameof(TryParseDictionary)}]";
        rivals = null;
        if (reply.ReturnValue.ValueKind != JsonValueKind.Object || !reply.ReturnValue.TryGetProperty("Responses", out var rows) || rows.ValueKind != JsonValueKind.Array)
        {
            Log.Error($"{place} rows key not found;\n{reply}");
            return false;
        }
        if (rows.GetArrayLength() == 0)
        {
            // Not an error: the player has never set up parties.
            Log.Warning($"{place} rows empty;\n{reply}");
            return false;
        }
        Log.Info($"{place} success; {rows.GetArrayLength()} rows;\n{reply}");
        rivals = ParseDictionary(rows);
        return true;
    }

    /// <summary>Reads the parties by their owners' ids. If an owner has several rows, the first valid one counts.</summary>
    public static Dictionary<string, ArenaRivalData> ParseDictionary(JsonElement rows)
    {
        var rivals = new Dictionary<string, ArenaRivalData>(StringComparer.Ordinal);
        foreach (var row in rows.EnumerateArray())
        {
            string owner = row.GetText("owner_inDate");
            if (owner.Length > 0 && !rivals.ContainsKey(owner) && TryParse(row, out var rival)) rivals.Add(owner, rival);
        }
        return rivals;
    }

    public static bool TryParse(JsonElement row, [NotNullWhen(true)] out ArenaRivalData? rival)
    {
        rival = null;
        try
        {
            var (user, roster, extra) = (Column(row, "User"), Column(row, "Roster"), Column(row, "Extra"));
            var parties = roster.GetProperty("Data");
            if (extra.ValueKind != JsonValueKind.Object || parties.GetArrayLength() != SettingHub.I.arena.slots.Length) return false;
            // The parties aren't complete yet. Every new player's row looks like this.
            if (parties.EnumerateArray().Any(static p => p.GetProperty("Characters").EnumerateArray().Any(static c => c.ValueKind == JsonValueKind.Null))) return false;
            rival = new ArenaRivalData
            {
                User = new ArenaUserData { Nickname = Text(user, "Nickname"), PortraitName = Text(user, "PortraitName") },
                Roster = [.. parties.EnumerateArray().Select(ToParty)],
            };
            return true;
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException or FormatException or OverflowException)
        {
            Log.Warning($"[{nameof(ArenaRivalData)}.{nameof(TryParse)}] row left out; {e.Message}");
            return false;
        }
    }

    private static ArenaSlotData ToParty(JsonElement party) => new()
    {
        Characters = [.. party.GetProperty("Characters").EnumerateArray().Select(ToCharacter)],
        BattleScore = party.TryGetProperty("BattleScore", out _) ? Number(party, "BattleScore") : 0,
    };

    private static ArenaCharacterData ToCharacter(JsonElement character) => new()
    {
        Id = Text(character, "Id"),
        Grade = Number(character, "Grade"),
        Level = Number(character, "Level"),
        LimitLevel = Number(character, "LimitLevel"),
        ElementLevel = Number(character, "ElementLevel"),
        SkillLevels = [.. character.GetProperty("SkillLevels").EnumerateArray().Select(static l => int.TryParse(l.ToString(), CultureInfo.InvariantCulture, out int level) ? level : 0)],
        Properties = [.. character.GetProperty("Properties").EnumerateArray().Select(static p => new GamePropertyData(Text(p, "PropertyId"), Number(p, "Value")))],
    };

    /// <summary>Reads a column, which contains JSON as text.</summary>
    private static JsonElement Column(JsonElement row, string name)
    {
        using var document = JsonDocument.Parse(Text(row, name));
        return document.RootElement.Clone();
    }

    private static string Text(JsonElement data, string key) => data.GetProperty(key).ToString();

    private static int Number(JsonElement data, string key) =>
        int.Parse(Text(data, key), CultureInfo.InvariantCulture) is >= 0 and <= MostNumber and var number ? number : throw new FormatException($"{key} is out of range");
}
