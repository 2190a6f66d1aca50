/*
 * Opens or closes stages according to levels won in other sheet-named stages. The base class of
 * the handlers decides when a row is due, at a victory or when the game is ready, and Apply then
 * sets the stage's flag. The monitor answers the reverse question, which level a stage waits for.
 */
namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Unlocks or locks a stage when a level is won. Earlier victories are applied at each start.</summary>
public sealed class GameStageUnlockFlowMonitor : FlowMonitor<GameStageUnlockFlowMonitor, GameStageUnlockFlowTable, GameStageUnlockFlowHandler>
{
    /// <summary>
    /// Built at the first query and then kept; two rows for one target stage make that throw.
    /// </summary>
    private Dictionary<string, GameStageLevel>? _searchIndex;

    /// <summary>Finds the level that unlocks a stage.</summary>
    public bool GetDungeonUnlockTrial(string stageId, out GameStageLevel? trial) =>
        Index(ref _searchIndex, static h => h.TargetStageId, static h => GetLevel(h.ClearedStageId, h.ClearedStageLevel)).TryGetValue(stageId, out trial);

    protected override GameStageUnlockFlowHandler CreateSheetObject(GameStageUnlockFlowTable row) => new(row);
}

public sealed class GameStageUnlockFlowTable
{
    public string ClearedStageId = "";
    public int ClearedStageLevel;
    public string TargetStageId = "";
    public bool TargetStageFlag;
}

public sealed class GameStageUnlockFlowHandler(GameStageUnlockFlowTable row) : UnlockFlowHandler(row.ClearedStageId, row.ClearedStageLevel)
{
    public string TargetStageId => row.TargetStageId;
    public bool TargetStageFlag => row.TargetStageFlag;

    protected override bool Apply(string operation)
    {
        // Sets the flag without comparing it first, and throws if the player doesn't have the
        // stage.
        FindStage(TargetStageId, operation, "target stage").SetIsUnlocked(TargetStageFlag);
        return true;
    }
}
