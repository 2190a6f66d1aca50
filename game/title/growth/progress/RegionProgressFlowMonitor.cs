namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Unlocks a trial when eight levels have been won, in any order.</summary>
public sealed class RegionProgressFlowMonitor : FlowMonitor<RegionProgressFlowMonitor, RegionProgressFlowTable, RegionProgressFlowHandler>
{
    protected override RegionProgressFlowHandler CreateSheetObject(RegionProgressFlowTable row) => new(row);
}

public sealed class RegionProgressFlowTable
{
    public string NodeId = "";
    public string TrialStageIdToUnlock = "";
    public string ClearedStageId00 = "";
    public int ClearedStageLevel00;
    public string ClearedStageId01 = "";
    public int ClearedStageLevel01;
    public string ClearedStageId02 = "";
    public int ClearedStageLevel02;
    public string ClearedStageId03 = "";
    public int ClearedStageLevel03;
    public string ClearedStageId04 = "";
    public int ClearedStageLevel04;
    public string ClearedStageId05 = "";
    public int ClearedStageLevel05;
    public string ClearedStageId06 = "";
    public int ClearedStageLevel06;
    public string ClearedStageId07 = "";
    public int ClearedStageLevel07;
}

public sealed class RegionProgressFlowHandler : FlowHandler
{
    public RegionProgressFlowHandler(RegionProgressFlowTable row)
    {
        (NodeId, TrialStageIdToUnlock) = (row.NodeId, row.TrialStageIdToUnlock);
        TrialUnlockConditions =
        [
            new(row.ClearedStageId00, row.ClearedStageLevel00),
            new(row.ClearedStageId01, row.ClearedStageLevel01),
            new(row.ClearedStageId02, row.ClearedStageLevel02),
            new(row.ClearedStageId03, row.ClearedStageLevel03),
            new(row.ClearedStageId04, row.ClearedStageLevel04),
            new(row.ClearedStageId05, row.ClearedStageLevel05),
            new(row.ClearedStageId06, row.ClearedStageLevel06),
            new(row.ClearedStageId07, row.ClearedStageLevel07),
        ];
        foreach (var condition in TrialUnlockConditions) condition.Parent = this;
    }

    public string NodeId { get; }
    public string TrialStageIdToUnlock { get; }
    public IReadOnlyList<RegionProgressFlowHandlerTrialUnlockCondition> TrialUnlockConditions { get; }

    public override void Listen()
    {
        Listen<AppReadyEvent>(OnAppReady);
        foreach (var condition in TrialUnlockConditions) condition.Listen();
    }

    public override void Unlisten()
    {
        base.Unlisten();
        foreach (var condition in TrialUnlockConditions) condition.Unlisten();
    }

    /// <summary>Applies victories from before the row was added.</summary>
    public bool OnAppReady(AppReadyEvent e) => TryUnlock();

    public bool OnPlayEnded(GameSlotPlayEndedEvent e) => TryUnlock();

    private bool TryUnlock()
    {
        var trial = FindStage(TrialStageIdToUnlock, nameof(OnPlayEnded), "target stage");
        if (trial.IsUnlocked || !TrialUnlockConditions.All(static c => c.StageLevel.IsLevelCleared())) return false;
        trial.SetIsUnlocked(true);
        return true;
    }
}

/// <summary>One of the levels that must be won.</summary>
public sealed class RegionProgressFlowHandlerTrialUnlockCondition(string clearedStageId, int clearedStageLevel) : FlowHandler
{
    public RegionProgressFlowHandler Parent { get; internal set; } = null!;
    public string ClearedStageId => clearedStageId;
    public int ClearedStageLevel => clearedStageLevel;
    public GameStage Stage => GameStageFactory.Instance.Instances[clearedStageId];
    public GameStageLevel StageLevel => Stage.Definition.GetLevel(clearedStageLevel);

    public override void Listen() => Listen<GameSlotPlayEndedEvent>(OnPlayEnded);

    public bool OnPlayEnded(GameSlotPlayEndedEvent e) => IsVictoryAt(e, clearedStageId, clearedStageLevel) && Parent.OnPlayEnded(e);
}
