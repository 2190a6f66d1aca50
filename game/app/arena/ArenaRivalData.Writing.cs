using System.Text.Json;
using Services;

namespace Wendmoor.Fablewick.Types;

// Writes the player's own parties in the form that other players' games read.
public sealed partial record ArenaRivalData
{
    /// <summary>Returns the player's name, portrait and parties as they are now.</summary>
    public static ArenaRivalData CreateInstance(ProjectManager.ArenaModule module) => new()
    {
        User = new ArenaUserData { Nickname = App.Instance.AccountData.Nickname, PortraitName = App.Instance.AccountData.LocalPlayerPortraitIconName },
        Roster = [.. module.Slots.Select(static s => new ArenaSlotData
        {
            Characters = [.. s.CharacterIds.Take(s.Definition.rosterLimit).Select(ToData)],
            BattleScore = s.BattleScore,
        })],
    };

    /// <summary>Returns the values of the player's row on the server: each column contains JSON as text.</summary>
    public BackendParam ToBackEndParam() => new BackendParam()
        .Add("User", JsonSerializer.Serialize(User))
        .Add("Roster", JsonSerializer.Serialize(new { Data = Roster }))
        .Add("Extra", "{}");

    private static ArenaCharacterData? ToData(string? characterId)
    {
        if (string.IsNullOrEmpty(characterId)) return null;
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
