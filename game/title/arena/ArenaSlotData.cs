using Corvane.EngineTools.GameDataSystem;

namespace Wendmoor.Fablewick.Types;

/// <summary>A party of the arena as it is stored for others to fight.</summary>
public sealed record ArenaSlotData
{
    /// <summary>One for each place; null where nobody stands.</summary>
    public ArenaCharacterData?[]? Characters { get; init; }

    public int BattleScore { get; init; }
}

/// <summary>A character as it was when its party was stored.</summary>
public sealed record ArenaCharacterData
{
    public string Id { get; init; } = "";

    public int Grade { get; init; }

    public int Level { get; init; }

    public int LimitLevel { get; init; }

    public int ElementLevel { get; init; }

    public int[] SkillLevels { get; init; } = [];

    /// <summary>Its stats with everything that counted for them.</summary>
    public GamePropertyData[] Properties { get; init; } = [];
}
