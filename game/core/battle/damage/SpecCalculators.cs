using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte;

/// <summary>The title's formula for the stats of foes.</summary>
public abstract class AbstractCreepSpecCalculator : Asset
{
    /// <summary>Writes each foe's stats to the log.</summary>
    [Authored] public bool debugResults;

    public abstract Dictionary<string, int> GetSpec(EnemyCharacterSpawnEvent data, string? debug = null);
}

/// <summary>The title's formulas for stats and battle scores. Every answer is a new map.</summary>
public abstract class AbstractPlayerCharacterSpecCalculator : Asset
{
    /// <summary>The stats of the player's fighters are logged.</summary>
    [Authored] public bool debugPlayerCharacterGameObjects;

    /// <summary>The stats of foes are logged.</summary>
    [Authored] public bool debugEnemyCharacterGameObjects;

    public abstract Dictionary<string, int> GetCharacterSpec(ICharacterSnapshot client, string? debugDomain = null);

    public abstract int GetBattleScore(ICharacterSnapshot client);

    /// <summary>As the stage changes it.</summary>
    public abstract Dictionary<string, int> GetCharacterStageSpec(GameStageLevel genericModeStageLevel, Character character, string? debugDomain = null);

    /// <summary>As those who fight beside it change it.</summary>
    public abstract Dictionary<string, int> GetCharacterGameObjectSpec(
        GameMode mode, CharacterDefinition asset, Dictionary<string, int> specOnStage, IReadOnlyList<CharacterDefinition?> siblings, string? debugDomain = null);

    public abstract int GetBattleScore(GameSlot slot);
}
