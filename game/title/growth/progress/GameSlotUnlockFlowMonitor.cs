/*
 * Opens or closes lanes according to levels won. Each row becomes a handler whose base class calls
 * Apply when the level is won, or when the game is ready if it was won before. In the other
 * direction, the monitor finds the level for a lane through an index built at the first query.
 */
namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Unlocks or locks a lane when a level is won. Earlier victories are applied at each start.</summary>
public sealed class GameSlotUnlockFlowMonitor : FlowMonitor<GameSlotUnlockFlowMonitor, GameSlotUnlockFlowTable, GameSlotUnlockFlowHandler>
{
    /// <summary>
    /// A lane may be the target of one row only, or building the index throws.
    /// </summary>
    private Dictionary<string, GameStageLevel>? _searchIndex;

    /// <summary>Finds the level that unlocks a lane.</summary>
    public bool GetSlotUnlockTrial(string slotId, out GameStageLevel? trial) =>
        Index(ref _searchIndex, static h => h.TargetSlotId, static h => GetLevel(h.ClearedStageId, h.ClearedStageLevel)).TryGetValue(slotId, out trial);

    protected override GameSlotUnlockFlowHandler CreateSheetObject(GameSlotUnlockFlowTable row) => new(row);
}

public sealed class GameSlotUnlockFlowTable
{
    public string ClearedStageId = "";
    public int ClearedStageLevel;
    public string TargetSlotId = "";
    public bool TargetSlotFlag;
}

public sealed class GameSlotUnlockFlowHandler(GameSlotUnlockFlowTable row) : UnlockFlowHandler(row.ClearedStageId, row.ClearedStageLevel)
{
    public string TargetSlotId => row.TargetSlotId;
    public bool TargetSlotFlag => row.TargetSlotFlag;

    protected override bool Apply(string operation)
    {
        var slot = Find(GameSlotFactory.Instance.Instances, TargetSlotId, operation, "target slot");
        // Skips lanes already in the wanted state, since rows of earlier victories are applied
        // again at each start.
        if (slot.IsUnlocked != TargetSlotFlag) slot.SetIsUnlocked(TargetSlotFlag);
        return true;
    }
}
