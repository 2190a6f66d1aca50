/*
 * Joins rows of rivals.tsv with their players and fighters, and turns them into the rows that a
 * game would upload. ReadAll needs the seed players to be loaded first, because a rival takes its
 * identity from the player with the same nickname. Errors go to the content folder while reading
 * continues. Scores and properties aren't stored but computed from the fighters and the rival's
 * strength on each request.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Services;

/// <summary>Another player with full parties to fight against, from <c>rivals.tsv</c>.</summary>
internal sealed class Rival
{
    private const string SlotColumn = "Slot";

    private readonly SeedPlayer _player;
    private readonly long _strength;
    /// <summary>
    /// Holds grade, level, limit level and element level, in this order. ToSlot reads them by
    /// position, so the column list in the constructor and the indexes there must change together.
    /// </summary>
    private readonly int[] _levels;
    private readonly int[] _skillLevels;
    private readonly List<List<(string Id, Fighter Fighter)>> _parties = [];

    public string InDate => _player.InDate;
    public long Score { get; }

    private Rival(SeedPlayer player, SheetRow row, string[] slots, Dictionary<string, Fighter> fighters)
    {
        _player = player;
        Score = row.Number("Score");
        _strength = row.Number("Strength");
        _levels = [.. new[] { "Grade", "Level", "LimitLevel", "ElementLevel" }.Select(column => (int)row.Number(column))];
        // A text that isn't a number becomes 0 without a report, which keeps the later levels in
        // their positions: "3 x 5" gives 3, 0, 5.
        _skillLevels = [.. row.List("SkillLevels").Select(text => int.TryParse(text, out int level) ? level : 0)];
        foreach (string slot in slots)
        {
            var party = new List<(string, Fighter)>();
            foreach (string id in row.List(slot))
            {
                if (fighters.TryGetValue(id, out var fighter))
                    party.Add((id, fighter));
                else
                    row.Report($"fighters.tsv has no {id}");
            }
            // Unknown fighters are left out above, so a slot that names only unknown ones is also
            // reported here.
            if (party.Count == 0)
                row.Report($"{slot} has no party");
            _parties.Add(party);
        }
    }

    public static List<Rival> ReadAll(ContentFolder folder, List<SeedPlayer> players)
    {
        var fighters = Fighter.ReadAll(folder);
        var sheet = Sheet.Read(folder, folder.PathOf("rivals.tsv"), "Nickname", "Score", "Strength", "Grade", "Level", "LimitLevel", "ElementLevel", "SkillLevels", "Slot1");
        // Only Slot1 is required. Further columns that start with "Slot" add parties in the order
        // of the columns, and each rival must fill all of them.
        string[] slots = [.. sheet.Columns.Where(column => column.StartsWith(SlotColumn, StringComparison.Ordinal))];
        var rivals = new List<Rival>();
        foreach (var row in sheet.Rows)
        {
            // Find reports a nickname without a player, and the row is then left out.
            if (SeedPlayer.Find(players, row) is { } player)
                rivals.Add(new Rival(player, row, slots, fighters));
        }
        return rivals;
    }

    /// <summary>Sum of the battle scores of all parties.</summary>
    public double BattleScore => _parties.Sum(BattleScoreOf);

    /// <summary>Returns the same sum for a row that a game has written; 0 if the row can't be read.</summary>
    public static double BattleScoreOf(JsonElement row)
    {
        try
        {
            using var roster = JsonDocument.Parse(row.GetProperty("Roster").GetString() ?? "");
            return roster.RootElement.GetProperty("Data").EnumerateArray().Sum(party => party.GetProperty("BattleScore").GetDouble());
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            // A missing property, a Roster that isn't a string and a text that isn't JSON end
            // here. A null Roster does too, because it is parsed as an empty text, which isn't
            // valid JSON.
            return 0;
        }
    }

    /// <summary>Returns the row that this player's own game would have written. Its first three columns contain JSON texts.</summary>
    public JsonNode ToRow() => new JsonObject
    {
        ["User"] = JsonSerializer.Serialize(new { _player.Nickname, PortraitName = _player.Portrait }),
        ["Roster"] = JsonSerializer.Serialize(new { Data = _parties.Select(ToSlot) }),
        ["Extra"] = "{}",
        ["owner_inDate"] = InDate,
    };

    /// <summary>
    /// Data and BattleScore must keep these names, since the public BattleScoreOf looks them up in
    /// rows.
    /// </summary>
    private object ToSlot(List<(string Id, Fighter Fighter)> party) => new
    {
        Characters = party.Select(member => new
        {
            member.Id, Grade = _levels[0], Level = _levels[1], LimitLevel = _levels[2], ElementLevel = _levels[3],
            SkillLevels = _skillLevels, Properties = member.Fighter.PropertiesAt(_strength),
        }),
        BattleScore = BattleScoreOf(party),
    };

    /// <summary>
    /// Strength is a percentage and fractions are cut off for each member before adding: a score of
    /// 205 at strength 150 counts as 307.
    /// </summary>
    private int BattleScoreOf(List<(string Id, Fighter Fighter)> party) => party.Sum(member => member.Fighter.BattleScoreAt(_strength));
}
