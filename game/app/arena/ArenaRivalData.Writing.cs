/*
 * Takes a snapshot of the arena's lanes and turns it into the row that the upload sends.
 * CreateInstance goes down from the module to its lanes and their characters, and ToBackEndParam
 * then serializes each part into a column of its own. Scores and stats are copied as they stand,
 * so RecalculateParties has to run first. The property names become the JSON keys that the parsing
 * methods look up.
 */
using System.Text.Json;
using Services;

namespace Wendmoor.Fablewick.Types;

// Writes the player's own parties in the form that other players' games read.
public sealed partial record ArenaRivalData
{
    /// <summary>Returns the player's name, portrait and parties as they are now.</summary>
    public static ArenaRivalData CreateInstance(ProjectManager.ArenaModule module) => new()
    {
        User = ArenaUserData.CreateInstance(),
        Roster = ArenaSlotData.CreateArray(module),
    };

    /// <summary>Returns the values of the player's row on the server: each column contains JSON as text.</summary>
    public BackendParam ToBackEndParam() => new BackendParam()
        .Add("User", ArenaUserData.Stringify(User))
        .Add("Roster", ArenaSlotData.StringifyArray(Roster))
        .Add("Extra", ArenaExtraData.Stringify(Extra));
}

public sealed partial record ArenaUserData
{
    public static ArenaUserData CreateInstance() => new()
    {
        Nickname = App.Instance.AccountData.Nickname,
        PortraitName = App.Instance.AccountData.LocalPlayerPortraitIconName,
    };

    public static string Stringify(ArenaUserData data) => JsonSerializer.Serialize(data);
}

public sealed partial record ArenaSlotData
{
    /// <summary>
    /// Keeps the order of the lanes, as Play picks a rival's party by index. Before OnAppReady
    /// there are no lanes, and readers reject the empty roster.
    /// </summary>
    public static ArenaSlotData[] CreateArray(ProjectManager.ArenaModule module) => [.. module.Slots.Select(CreateInstance)];

    public static ArenaSlotData CreateInstance(GameSlot slot) => new() { Characters = ArenaCharacterData.CreateArray(slot), BattleScore = slot.BattleScore };

    /// <summary>
    /// The reader looks for the array under the key "Data", so a bare array would not parse.
    /// </summary>
    public static string StringifyArray(ArenaSlotData?[] parties) => JsonSerializer.Serialize(new ArenaSlotDataWrapper<ArenaSlotData?>(parties));
}

public sealed partial record ArenaCharacterData
{
    /// <summary>
    /// Empty places stay in the array as null. With a limit of 4 and one empty place, a reader gets
    /// 3 characters out of 4 entries and skips the whole row.
    /// </summary>
    public static ArenaCharacterData?[] CreateArray(GameSlot slot) => [.. slot.CharacterIds.Take(slot.Definition.rosterLimit).Select(CreateInstance)];

    /// <summary>Returns null for an empty place.</summary>
    public static ArenaCharacterData? CreateInstance(string? characterId)
    {
        if (string.IsNullOrEmpty(characterId)) return null;
        // An unknown id gives a record with default values instead of null, so its place doesn't
        // count as empty.
        if (RosterContainerExtensions.FindCharacter(characterId) is not { } character) return new ArenaCharacterData();
        return new ArenaCharacterData
        {
            Id = character.Id,
            Grade = character.Grade,
            Level = character.Level,
            LimitLevel = character.LimitLevel,
            ElementLevel = character.ElementLevel,
            SkillLevels = [.. character.SkillLevels],
            Properties = character.Specs.ExportToObjectArray(),
        };
    }
}

public sealed partial record ArenaExtraData
{
    public static string Stringify(ArenaExtraData data) => JsonSerializer.Serialize(data);
}
