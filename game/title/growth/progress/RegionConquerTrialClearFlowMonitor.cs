namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>When a level is won, conquers a place on the map, unlocks another one, and sends up to eight lanes to new stages.</summary>
public sealed class RegionConquerTrialClearFlowMonitor : FlowMonitor<RegionConquerTrialClearFlowMonitor, RegionConquerTrialClearFlowTable, RegionConquerTrialClearFlowHandler>
{
    private Dictionary<string, GameStageLevel>? _nodeConquerTrialSearchIndex, _nodeUnlockTrialSearchIndex;

    public bool GetNodeConquerTrial(string nodeId, out GameStageLevel? trial) =>
        Index(ref _nodeConquerTrialSearchIndex, static h => h.NodeIdToConquer, static h => h.GetTrial()).TryGetValue(nodeId, out trial);

    /// <summary>Finds the level that unlocks a place. If there are several, the first one counts.</summary>
    public bool GetNodeUnlockTrial(string nodeId, out GameStageLevel? trial)
    {
        _nodeUnlockTrialSearchIndex ??= SheetObjects.Where(static h => h.NodeIdToUnlock != "").DistinctBy(static h => h.NodeIdToUnlock)
            .ToDictionary(static h => h.NodeIdToUnlock, static h => h.GetTrial(), StringComparer.Ordinal);
        return _nodeUnlockTrialSearchIndex.TryGetValue(nodeId, out trial);
    }

    /// <summary>Returns the place that a victory at the given level conquers; null for none.</summary>
    public Node? FindConquest(GameStageLevel level)
    {
        var row = SheetObjects.FirstOrDefault(h => h.NodeIdToConquer != "" && h.TrialStageId == level.StageId && h.TrialStageLevel == level.StageLevel);
        return row == null ? null : NodeFactory.Instance.Instances[row.NodeIdToConquer];
    }

    protected override RegionConquerTrialClearFlowHandler CreateSheetObject(RegionConquerTrialClearFlowTable row) => new(row);
}

public sealed class RegionConquerTrialClearFlowTable
{
    public string NodeIdToConquer = "";
    public string TrialStageId = "";
    public int TrialStageLevel;
    public string NodeIdToUnlock = "";
    public string TargetSlotId00 = "";
    public bool TargetSlotFlag00;
    public bool TargetSlotRosterReset00;
    public string TargetStageId00 = "";
    public bool TargetStageFlag00;
    public int TargetStageLevel00;
    public string TargetSlotId01 = "";
    public bool TargetSlotFlag01;
    public bool TargetSlotRosterReset01;
    public string TargetStageId01 = "";
    public bool TargetStageFlag01;
    public int TargetStageLevel01;
    public string TargetSlotId02 = "";
    public bool TargetSlotFlag02;
    public bool TargetSlotRosterReset02;
    public string TargetStageId02 = "";
    public bool TargetStageFlag02;
    public int TargetStageLevel02;
    public string TargetSlotId03 = "";
    public bool TargetSlotFlag03;
    public bool TargetSlotRosterReset03;
    public string TargetStageId03 = "";
    public bool TargetStageFlag03;
    public int TargetStageLevel03;
    public string TargetSlotId04 = "";
    public bool TargetSlotFlag04;
    public bool TargetSlotRosterReset04;
    public string TargetStageId04 = "";
    public bool TargetStageFlag04;
    public int TargetStageLevel04;
    public string TargetSlotId05 = "";
    public bool TargetSlotFlag05;
    public bool TargetSlotRosterReset05;
    public string TargetStageId05 = "";
    public bool TargetStageFlag05;
    public int TargetStageLevel05;
    public string TargetSlotId06 = "";
    public bool TargetSlotFlag06;
    public bool TargetSlotRosterReset06;
    public string TargetStageId06 = "";
    public bool TargetStageFlag06;
    public int TargetStageLevel06;
    public string TargetSlotId07 = "";
    public bool TargetSlotFlag07;
    public bool TargetSlotRosterReset07;
    public string TargetStageId07 = "";
    public bool TargetStageFlag07;
    public int TargetStageLevel07;
}

/// <summary>The new stage of one lane.</summary>
public sealed record RegionConquerTrialClearFlowHanlderSlotSetting(
    string TargetSlotId, bool TargetSlotFlag, bool TargetSlotRosterReset, string TargetStageId, bool TargetStageFlag, int TargetStageLevel);

public sealed class RegionConquerTrialClearFlowHandler(RegionConquerTrialClearFlowTable row) : FlowHandler
{
    public string NodeIdToConquer => row.NodeIdToConquer;
    public string TrialStageId => row.TrialStageId;
    public int TrialStageLevel => row.TrialStageLevel;
    public string NodeIdToUnlock => row.NodeIdToUnlock;

    public IReadOnlyList<RegionConquerTrialClearFlowHanlderSlotSetting> SlotSettings { get; } =
    [
        new(row.TargetSlotId00, row.TargetSlotFlag00, row.TargetSlotRosterReset00, row.TargetStageId00, row.TargetStageFlag00, row.TargetStageLevel00),
        new(row.TargetSlotId01, row.TargetSlotFlag01, row.TargetSlotRosterReset01, row.TargetStageId01, row.TargetStageFlag01, row.TargetStageLevel01),
        new(row.TargetSlotId02, row.TargetSlotFlag02, row.TargetSlotRosterReset02, row.TargetStageId02, row.TargetStageFlag02, row.TargetStageLevel02),
        new(row.TargetSlotId03, row.TargetSlotFlag03, row.TargetSlotRosterReset03, row.TargetStageId03, row.TargetStageFlag03, row.TargetStageLevel03),
        new(row.TargetSlotId04, row.TargetSlotFlag04, row.TargetSlotRosterReset04, row.TargetStageId04, row.TargetStageFlag04, row.TargetStageLevel04),
        new(row.TargetSlotId05, row.TargetSlotFlag05, row.TargetSlotRosterReset05, row.TargetStageId05, row.TargetStageFlag05, row.TargetStageLevel05),
        new(row.TargetSlotId06, row.TargetSlotFlag06, row.TargetSlotRosterReset06, row.TargetStageId06, row.TargetStageFlag06, row.TargetStageLevel06),
        new(row.TargetSlotId07, row.TargetSlotFlag07, row.TargetSlotRosterReset07, row.TargetStageId07, row.TargetStageFlag07, row.TargetStageLevel07),
    ];

    public GameStageLevel GetTrial() => GameStageFactory.Instance.Definitions[TrialStageId].GetLevel(TrialStageLevel);

    public override void Listen()
    {
        Listen<AppReadyEvent>(OnAppReady);
        Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
    }

    /// <summary>Applies a victory from before the places were added. Lanes stay where they are.</summary>
    public bool OnAppReady(AppReadyEvent e)
    {
        if (!GetTrial().IsLevelCleared()) return false;
        FindNode(NodeIdToConquer, "node to conquer")?.Conquer();
        FindNode(NodeIdToUnlock, "node to unlock")?.Unlock();
        return true;
    }

    /// <summary>Applies a victory. Everything is looked up before anything is changed. Settings without a lane are skipped.</summary>
    public bool OnPlayEnded(GameSlotPlayEndedEvent e)
    {
        if (!IsVictoryAt(e, TrialStageId, TrialStageLevel)) return false;
        var toConquer = FindNode(NodeIdToConquer, "node to conquer");
        var toUnlock = FindNode(NodeIdToUnlock, "node to unlock");
        var lanes = SlotSettings.Where(static s => s.TargetSlotId != "").Select(s => (Setting: s, Slot: Find(GameSlotFactory.Instance.Instances, s.TargetSlotId, nameof(OnPlayEnded), "target slot"),
            Stage: FindStage(s.TargetStageId, nameof(OnPlayEnded), "target stage"))).ToList();
        toConquer?.SetIsConquered(true);
        toUnlock?.SetIsUnlocked(true);
        foreach (var (setting, slot, stage) in lanes)
        {
            slot.StopIfPlaying();
            slot.SetIsUnlocked(setting.TargetSlotFlag);
            if (setting.TargetSlotRosterReset) slot.ResetCharacters();
            stage.SetIsUnlocked(setting.TargetStageFlag);
            stage.SetLevelIndex(setting.TargetStageLevel);
            slot.SetStageLevel(stage.Definition.GetLevel(setting.TargetStageLevel));
            slot.PlayIfReady();
        }
        return true;
    }

    private Node? FindNode(string id, string what) => id == "" ? null : Find(NodeFactory.Instance.Instances, id, nameof(OnPlayEnded), what);
}
