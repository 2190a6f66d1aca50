namespace Wendmoor.Fablewick.Types;

/// <summary>A player of the arena as others see them: name, portrait and the parties that defend them.</summary>
public sealed partial record ArenaRivalData
{
    public ArenaUserData User { get; init; } = new();

    /// <summary>One party for each lane of the arena; null if the lane has none.</summary>
    public ArenaSlotData?[] Roster { get; init; } = [];

    public ArenaExtraData Extra { get; init; } = new();
}

public sealed partial record ArenaUserData
{
    public string Nickname { get; init; } = "";

    /// <summary>Name of the portrait's icon.</summary>
    public string PortraitName { get; init; } = "";
}

public sealed partial record ArenaSlotData
{
    /// <summary>One character for each place; null if the place is empty.</summary>
    public ArenaCharacterData?[]? Characters { get; init; }

    public int BattleScore { get; init; }
}

/// <summary>A character with the growth that it had when its party was stored.</summary>
public sealed partial record ArenaCharacterData
{
    public string Id { get; init; } = "";

    public int Grade { get; init; }

    public int Level { get; init; }

    public int LimitLevel { get; init; }

    public int ElementLevel { get; init; }

    public int[] SkillLevels { get; init; } = [];

    /// <summary>The character's stats, with everything that contributes to them.</summary>
    public GamePropertyData[] Properties { get; init; } = [];
}

/// <summary>Room for values that later versions of the game may add.</summary>
public sealed partial record ArenaExtraData;

/// <summary>The object that contains the parties on the server.</summary>
public sealed record ArenaSlotDataWrapper<T>(T[] Data);
