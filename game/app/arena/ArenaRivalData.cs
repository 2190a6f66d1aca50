namespace Wendmoor.Fablewick.Types;

/// <summary>A player of the arena as others meet him: who he is, and the parties that defend him.</summary>
public sealed partial record ArenaRivalData
{
    public ArenaUserData User { get; init; } = new();

    /// <summary>One for each lane of the arena; null where nobody defends.</summary>
    public ArenaSlotData?[] Roster { get; init; } = [];
}

public sealed record ArenaUserData
{
    public string Nickname { get; init; } = "";

    /// <summary>Name of the portrait's icon.</summary>
    public string PortraitName { get; init; } = "";
}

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
