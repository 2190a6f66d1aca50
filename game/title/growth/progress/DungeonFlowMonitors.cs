/*
 * Ties the progress of stages to victories and conquests, through three sheets. Rows of the first
 * mark a cleared stage as conquered when their trial is won, and rows of the last unlock a stage
 * once enough others are conquered; both subscribe when their monitor starts. Rows of the middle
 * sheet only answer which trial stands between two levels. Each monitor can also be asked from the
 * target's side, which trial or count it needs, and builds an index of its rows for this when it
 * is first needed.
 */
namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Conquers a stage that has been won to its end, when another level is won.</summary>
public sealed class DungeonConquerTrialClearFlowMonitor : FlowMonitor<DungeonConquerTrialClearFlowMonitor, DungeonConquerTrialClearFlowTable, DungeonConquerTrialClearFlowHandler>
{
    /// <summary>
    /// Trial by target stage; null until the first query. Each target stage may occur in one row
    /// only, since a second one makes building the index throw. All rows are resolved at once, so a
    /// row whose trial stage the player doesn't have fails the query for any stage.
    /// </summary>
    private Dictionary<string, GameStageLevel>? _searchIndex;

    /// <summary>Finds the level that conquers a stage. Returns false if the stage hasn't been won to its end.</summary>
    public bool GetDungeonConquerTrial(string stageId, out GameStageLevel? trial)
    {
        var index = Index(ref _searchIndex, static h => h.TargetStageId, static h => GetLevel(h.ClearedStageId, h.ClearedStageLevel));
        // Set beforehand because the chain below can stop before the lookup assigns it, for a
        // stage that is unknown or not yet cleared.
        trial = null;
        return GameStageFactory.Instance.Instances.TryGetValue(stageId, out var stage) && stage.IsCleared && index.TryGetValue(stageId, out trial);
    }

    protected override DungeonConquerTrialClearFlowHandler CreateSheetObject(DungeonConquerTrialClearFlowTable row) => new(row);
}

public sealed class DungeonConquerTrialClearFlowTable
{
    public string ClearedStageId = "";
    public int ClearedStageLevel;
    public string TargetStageId = "";
}

public sealed class DungeonConquerTrialClearFlowHandler(DungeonConquerTrialClearFlowTable row) : FlowHandler
{
    public string ClearedStageId => row.ClearedStageId;
    public int ClearedStageLevel => row.ClearedStageLevel;
    public string TargetStageId => row.TargetStageId;

    public override void Listen() => Listen<GameSlotPlayEndedEvent>(OnPlayEnded);

    public bool OnPlayEnded(GameSlotPlayEndedEvent e)
    {
        if (!IsVictoryAt(e, ClearedStageId, ClearedStageLevel)) return false;
        var stage = FindStage(TargetStageId, nameof(OnPlayEnded), "target stage");
        // The row keeps listening here, so a trial won too early can be won again once the stage
        // is cleared. Only the conquest ends the subscription.
        if (!stage.IsCleared) return false;
        stage.SetIsConquered(true);
        Unlisten();
        return true;
    }
}

/// <summary>Finds the trial between two levels of a stage.</summary>
public sealed class DungeonProgressTrialClearFlowMonitor : FlowMonitor<DungeonProgressTrialClearFlowMonitor, DungeonProgressTrialClearFlowTable, DungeonProgressTrialClearFlowHandler>
{
    /// <summary>
    /// Trial by stage id, then by the level after which the trial is due. Filled from the sheet
    /// when a query first needs it.
    /// </summary>
    private readonly Dictionary<string, Dictionary<int, GameStageLevel>> _searchIndex = new(StringComparer.Ordinal);

    /// <summary>Finds the level that must be won before a stage continues after the given level.</summary>
    public bool GetDungeonProgressTrial(string dungeonId, int dungeonLevel, out GameStageLevel? trialLevel)
    {
        // Throws for a stage that the player doesn't have, instead of returning false.
        var stage = GameStageFactory.Instance.Instances[dungeonId].Definition;
        var level = stage.GetLevel(dungeonLevel);
        // A level that leads to itself waits for the one after it.
        if (level.StageLevelNext == level.StageLevel && level.StageLevel < stage.LevelLimit && stage.GetLevel(level.StageLevel + 1) is var next && next.StageLevelPrev == level.StageLevel)
        {
            // The stage's own levels answer before the sheet does. If level 10 leads to itself,
            // the limit is 20 and level 11 names 10 as its previous level, then 11 is the trial.
            trialLevel = next;
            return true;
        }
        if (_searchIndex.Count == 0) BuildSearchIndex();
        trialLevel = null;
        return _searchIndex.TryGetValue(dungeonId, out var levels) && levels.TryGetValue(dungeonLevel, out trialLevel);
    }

    protected override DungeonProgressTrialClearFlowHandler CreateSheetObject(DungeonProgressTrialClearFlowTable row) => new(row);

    /// <summary>
    /// Replaces the loop that subscribes the rows, as these have nothing to listen to.
    /// </summary>
    protected override void OnStart() { }

    private void BuildSearchIndex()
    {
        foreach (var handler in SheetObjects)
        {
            if (!_searchIndex.TryGetValue(handler.TargetStageId, out var levels)) _searchIndex[handler.TargetStageId] = levels = [];
            // If two rows name the same target level, the first one counts and the trial of the
            // later one isn't looked up.
            if (levels.ContainsKey(handler.TargetStageLevel)) continue;
            try
            {
                levels.Add(GetLevel(handler.TargetStageId, handler.TargetStageLevel).StageLevel, GetLevel(handler.ClearedStageId, handler.ClearedStageLevel));
            }
            catch (KeyNotFoundException e)
            {
                // Looks for the cause on the trial's side only: an undefined stage, or a level
                // above its limit. Other failures, such as a target stage that the player doesn't
                // have, pass on without a log entry. The exception is rethrown in each case.
                if (!GameStageFactory.Instance.Definitions.TryGetValue(handler.ClearedStageId, out var stage)) Log.Error($"stage not found : [{handler.ClearedStageId}]\n{e.Message}");
                else if (stage.LevelLimit < handler.ClearedStageLevel) Log.Error($"stage level not found : [{handler.ClearedStageId}][{handler.ClearedStageLevel}]\n{e.Message}");
                throw;
            }
        }
    }
}

public sealed class DungeonProgressTrialClearFlowTable
{
    public string ClearedStageId = "";
    public int ClearedStageLevel;
    public string TargetStageId = "";
    public int TargetStageLevel;
}

/// <summary>Contains only data; this row has no effect of its own.</summary>
public sealed class DungeonProgressTrialClearFlowHandler(DungeonProgressTrialClearFlowTable row) : FlowHandler
{
    public string ClearedStageId => row.ClearedStageId;
    public int ClearedStageLevel => row.ClearedStageLevel;
    public string TargetStageId => row.TargetStageId;
    public int TargetStageLevel => row.TargetStageLevel;

    public override void Listen() { }
}

/// <summary>Unlocks a stage when a number of other stages has been conquered.</summary>
public sealed class DungeonConquerCountMonitor : FlowMonitor<DungeonConquerCountMonitor, DungeonConquerCountTable, DungeonConquerCountHandler>
{
    /// <summary>Stages whose conquests are counted.</summary>
    [Authored] public GameStageDefinition[] countableStages = [];

    private Dictionary<string, int>? _searchIndex;

    /// <summary>
    /// Counted afresh at each call, so there is no stored total to keep in step. A listed stage
    /// that the player doesn't have counts as not conquered.
    /// </summary>
    public int GetConqueredStageCount() => countableStages.Count(static s => GameStageFactory.Instance.Instances.TryGetValue(s.Id, out var stage) && stage.IsConquered);

    /// <summary>Finds the number of conquests that unlocks a stage.</summary>
    public bool GetDungeonUnlockCondition(string stageId, out int requiredConquerCount) =>
        Index(ref _searchIndex, static h => h.TargetStageId, static h => h.ConqueredDungeonCount).TryGetValue(stageId, out requiredConquerCount);

    protected override DungeonConquerCountHandler CreateSheetObject(DungeonConquerCountTable row) => new(row);
}

public sealed class DungeonConquerCountTable
{
    public int ConqueredDungeonCount;
    public string TargetStageId = "";
}

public sealed class DungeonConquerCountHandler(DungeonConquerCountTable row) : FlowHandler
{
    public int ConqueredDungeonCount => row.ConqueredDungeonCount;
    public string TargetStageId => row.TargetStageId;

    /// <summary>
    /// Also applies the row when the game is ready, for players who had conquered enough stages before the row was added.
    /// </summary>
    public override void Listen()
    {
        Listen<AppReadyEvent>(OnAppReady);
        Listen<GameStageConqueredEvent>(OnStageConquered);
    }

    public bool OnAppReady(AppReadyEvent e) => Apply(nameof(OnAppReady));

    public bool OnStageConquered(GameStageConqueredEvent e) => Apply(nameof(OnStageConquered));

    /// <summary>
    /// Returns whether this call unlocked the stage, which is why isDue is worked out before the
    /// change. With 3 conquests required, a count of 2 returns false and the row goes on listening,
    /// while 3 or more unlocks the stage and returns true.
    /// </summary>
    private bool Apply(string operation)
    {
        var stage = FindStage(TargetStageId, operation, "target stage");
        bool isDue = !stage.IsUnlocked && DungeonConquerCountMonitor.Instance.GetConqueredStageCount() >= ConqueredDungeonCount;
        if (isDue) stage.SetIsUnlocked(true);
        // Read again after the change, so the row also stops listening when something else has
        // unlocked the stage.
        if (stage.IsUnlocked) Unlisten();
        return isDue;
    }
}
