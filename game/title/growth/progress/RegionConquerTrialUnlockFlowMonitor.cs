namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Unlocks a stage when all stages of a continent have been conquered.</summary>
public sealed class RegionConquerTrialUnlockFlowMonitor : FlowMonitor<RegionConquerTrialUnlockFlowMonitor, RegionConquerTrialUnlockFlowTable, RegionConquerTrialUnlockFlowHandler>
{
    protected override RegionConquerTrialUnlockFlowHandler CreateSheetObject(RegionConquerTrialUnlockFlowTable row) => new(row);
}

public sealed class RegionConquerTrialUnlockFlowTable
{
    public string ContinentId = "";
    public string TargetStageId = "";
    public int TargetStageLevel;
}

public sealed class RegionConquerTrialUnlockFlowHandler(RegionConquerTrialUnlockFlowTable row) : FlowHandler
{
    public string ContinentId => row.ContinentId;
    public string TargetStageId => row.TargetStageId;
    public int TargetStageLevel => row.TargetStageLevel;

    public override void Listen() => Listen<GameStageConqueredEvent>(OnStageConquered);

    public bool OnStageConquered(GameStageConqueredEvent e)
    {
        var stages = GameStageFactory.Instance.Instances;
        if (!stages.TryGetValue(e.GameStageId, out var conquered) || conquered.Definition.continent is not { } continent || continent.Id != ContinentId) return false;
        if (!Array.TrueForAll(continent.children, c => stages.TryGetValue(c.Id, out var stage) && stage.IsConquered)) return false;
        var target = stages[TargetStageId];
        target.SetIsUnlocked(true);
        if (target.LevelLock < TargetStageLevel) target.SetLevelLock(TargetStageLevel);
        target.SetLevelIndex(TargetStageLevel);
        return true;
    }
}
