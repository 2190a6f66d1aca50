using System.Text.Json;
using Services;

namespace Wendmoor.Fablewick.Types;

// Reads the parties that other players have stored. Rows that are incomplete or have an empty place are skipped, so that the others can
// still be shown.
public sealed partial record ArenaRivalData
{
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
            if (!ArenaUserData.TryParse(Column(row, "User"), out var user) || !ArenaSlotData.TryParseArray(Column(row, "Roster"), out var roster)
                || !ArenaExtraData.TryParse(Column(row, "Extra"), out var extra)) return false;
            rival = new ArenaRivalData { User = user, Roster = roster, Extra = extra };
            return true;
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException or FormatException or OverflowException)
        {
            Log.Warning($"[{nameof(ArenaRivalData)}.{nameof(TryParse)}] row left out; {e.Message}");
            return false;
        }
    }

    /// <summary>Reads a column, which contains JSON as text.</summary>
    private static JsonElement Column(JsonElement row, string name)
    {
        using var document = JsonDocument.Parse(row.Text(name));
        return document.RootElement.Clone();
    }
}

// The following methods return false for null, and throw an exception if a value is missing or isn't valid.
public sealed partial record ArenaUserData
{
    public static bool TryParse(JsonElement data, [NotNullWhen(true)] out ArenaUserData? user)
    {
        user = data.ValueKind == JsonValueKind.Null ? null : new ArenaUserData { Nickname = data.Text("Nickname"), PortraitName = data.Text("PortraitName") };
        return user != null;
    }
}

public sealed partial record ArenaSlotData
{
    /// <summary>Returns false unless there is a complete party for each lane of the arena. New players don't have them yet.</summary>
    public static bool TryParseArray(JsonElement data, [NotNullWhen(true)] out ArenaSlotData[]? parties)
    {
        var all = data.GetProperty("Data");
        parties = [.. all.EnumerateArray().Select(static p => TryParse(p, out var party) ? party : null).OfType<ArenaSlotData>()];
        return parties.Length == all.GetArrayLength() && parties.Length == SettingHub.I.arena.slots.Length;
    }

    /// <summary>Returns false if the party has an empty place.</summary>
    public static bool TryParse(JsonElement data, [NotNullWhen(true)] out ArenaSlotData? party)
    {
        party = data.ValueKind == JsonValueKind.Null || !ArenaCharacterData.TryParseArray(data.GetProperty("Characters"), out var characters) ? null : new ArenaSlotData
        {
            Characters = characters,
            BattleScore = data.TryGetProperty("BattleScore", out _) ? data.Number("BattleScore") : 0,
        };
        return party != null;
    }
}

public sealed partial record ArenaCharacterData
{
    public static bool TryParseArray(JsonElement data, [NotNullWhen(true)] out ArenaCharacterData[]? characters)
    {
        characters = [.. data.EnumerateArray().Select(static c => TryParse(c, out var character) ? character : null).OfType<ArenaCharacterData>()];
        return characters.Length == data.GetArrayLength();
    }

    public static bool TryParse(JsonElement data, [NotNullWhen(true)] out ArenaCharacterData? character)
    {
        character = data.ValueKind == JsonValueKind.Null ? null : new ArenaCharacterData
        {
            Id = data.Text("Id"),
            Grade = data.Number("Grade"),
            Level = data.Number("Level"),
            LimitLevel = data.Number("LimitLevel"),
            ElementLevel = data.Number("ElementLevel"),
            SkillLevels = [.. data.GetProperty("SkillLevels").EnumerateArray().Select(static l => int.TryParse(l.ToString(), CultureInfo.InvariantCulture, out int level) ? level : 0)],
            Properties = [.. data.GetProperty("Properties").EnumerateArray().Select(static p => new GamePropertyData(p.Text("PropertyId"), p.Number("Value")))],
        };
        return character != null;
    }
}

public sealed partial record ArenaExtraData
{
    public static bool TryParse(JsonElement data, [NotNullWhen(true)] out ArenaExtraData? extra)
    {
        extra = data.ValueKind == JsonValueKind.Null ? null : new ArenaExtraData();
        return extra != null;
    }
}

file static class JsonExtensions
{
    /// <summary>
    /// Highest number that is accepted. The game never writes a higher one, and the scores of all parties together still fit into an int.
    /// </summary>
    private const int MostNumber = 400_000_000;

    public static string Text(this JsonElement data, string key) => data.GetProperty(key).ToString();

    public static int Number(this JsonElement data, string key) =>
        int.Parse(data.Text(key), CultureInfo.InvariantCulture) is >= 0 and <= MostNumber and var number ? number : throw new FormatException($"{key} is out of range");
}
