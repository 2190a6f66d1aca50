namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>One row of a sheet that defines what follows from an event. It listens to messages from the monitor's start on.</summary>
public abstract class FlowHandler : IPingReceiver
{
    private PingSubscriptions Subscriptions => field ??= new(this);

    public abstract void Listen();

    public virtual void Unlisten() => Subscriptions.End();

    protected void Listen<TMessage>(MessageAction<TMessage> action) => Subscriptions.Listen(action);

    protected static bool IsVictoryAt(GameSlotPlayEndedEvent e, string stageId, int level) =>
        e.IsVictory && e.GameStageLevel is { } won && won.StageId == stageId && won.StageLevel == level;

    /// <exception cref="KeyNotFoundException">The row names something that the player doesn't have.</exception>
    protected T Find<T>(IReadOnlyDictionary<string, T> instances, string id, string operation, string what) where T : class =>
        instances.GetValueOrDefault(id) ?? throw new KeyNotFoundException($"[{GetType().Name}.{operation}] {what} not found : {id}");

    protected GameStage FindStage(string id, string operation, string what) => Find(GameStageFactory.Instance.Instances, id, operation, what);
}

/// <summary>A row that takes effect when a level is won. If the level has already been won, the row is applied at each start.</summary>
public abstract class UnlockFlowHandler(string clearedStageId, int clearedStageLevel) : FlowHandler
{
    public string ClearedStageId => clearedStageId;
    public int ClearedStageLevel => clearedStageLevel;

    public sealed override void Listen()
    {
        Listen<AppReadyEvent>(OnAppReady);
        Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
    }

    public bool OnAppReady(AppReadyEvent e) =>
        FindStage(ClearedStageId, nameof(OnAppReady), "cleared stage").Definition.GetLevel(ClearedStageLevel).IsLevelCleared() && Apply(nameof(OnAppReady));

    public bool OnPlayEnded(GameSlotPlayEndedEvent e) => IsVictoryAt(e, ClearedStageId, ClearedStageLevel) && Apply(nameof(OnPlayEnded));

    /// <summary>Unlocks or locks what the row names.</summary>
    protected abstract bool Apply(string operation);
}

/// <summary>Base of the sheets whose rows define what follows from an event.</summary>
public abstract class FlowMonitor<TMonitor, TRow, THandler> : AbstractSheetLoader<TMonitor, TRow, THandler>
    where TMonitor : FlowMonitor<TMonitor, TRow, THandler>
    where TRow : class, new()
    where THandler : FlowHandler
{
    protected sealed override void BeforeAddSheetObjects() { }

    protected sealed override void AfterAddSheetObjects() { }

    protected override void OnStart()
    {
        foreach (var handler in SheetObjects) handler.Listen();
    }

    /// <summary>Returns a level of a stage that the player has.</summary>
    protected static GameStageLevel GetLevel(string stageId, int level) => GameStageFactory.Instance.Instances[stageId].Definition.GetLevel(level);

    /// <summary>
    /// Returns an index of the rows. It is built on its first use, because the definitions are loaded after the monitors.
    /// </summary>
    protected Dictionary<string, TValue> Index<TValue>(ref Dictionary<string, TValue>? index, Func<THandler, string> getKey, Func<THandler, TValue> getValue) =>
        index ??= SheetObjects.ToDictionary(getKey, getValue, StringComparer.Ordinal);
}
