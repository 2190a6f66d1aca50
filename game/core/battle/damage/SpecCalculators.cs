using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte;

/// <summary>The title's formula for the stats of foes.</summary>
public abstract class AbstractCreepSpecCalculator : Asset
{
    /// <summary>Whether each foe's stats are written to the log.</summary>
    [Authored] public bool debugResults;

    public abstract Dictionary<string, int> GetSpec(EnemyCharacterSpawnEvent data, string? debug = null);
}

/// <summary>The title's formulas for stats and battle scores. Each call returns a new dictionary.</summary>
public abstract class AbstractPlayerCharacterSpecCalculator : Asset
{
    /// <summary>Whether the stats of the player's fighters are written to the log.</summary>
    [Authored] public bool debugPlayerCharacterGameObjects;

    /// <summary>Whether the stats of foes are written to the log.</summary>
    [Authored] public bool debugEnemyCharacterGameObjects;

    public abstract Dictionary<string, int> GetCharacterSpec(ICharacterSnapshot client, string? debugDomain = null);

    public abstract int GetBattleScore(ICharacterSnapshot client);

    /// <summary>Returns a character's stats as the stage changes them.</summary>
    public abstract Dictionary<string, int> GetCharacterStageSpec(GameStageLevel genericModeStageLevel, Character character, string? debugDomain = null);

    /// <summary>Returns a fighter's stats as the other members of its party change them.</summary>
    public abstract Dictionary<string, int> GetCharacterGameObjectSpec(
        GameMode mode, CharacterDefinition asset, Dictionary<string, int> specOnStage, IReadOnlyList<CharacterDefinition?> siblings, string? debugDomain = null);

    public abstract int GetBattleScore(GameSlot slot);
}
