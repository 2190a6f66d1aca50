namespace Stellan.Beta;

public enum StampRewardState
{
    Locked = 0,
    Consumable = 1,
    Consumed = 2,
}

/// <summary>A sheet of a stamp card.</summary>
public sealed class StampSheetAsset : AbstractAsset
{
    /// <summary>The rewards, one for each box.</summary>
    [Authored] public WrapperDefinition[] rewards = [];

    public override string ID => Id;
}

/// <summary>A card that gets a stamp on each day on which the game is played. After the last sheet, that sheet starts again.</summary>
public sealed class StampAsset : ProjectManager.AbstractWritableModuleItem<ProjectManager.StampModule>, IPingSender
{
    private const string StampVersionKey = "v", StampDateTimeKey = "d", CycleKey = "y", ProgressLevelKey = "p", ConsumeLevelKey = "c";

    /// <summary>
    /// Version of the card: a number, or the title-data key of a number. When it changes, the card starts anew for all players.
    /// </summary>
    [Authored] public string version = "0";

    /// <summary>Whether the card opens automatically when a reward can be taken.</summary>
    [Authored] public bool isAutoPopup;

    /// <summary>Highest number of stamps after a long absence; unlimited if below 1.</summary>
    [Authored] public int tolerance;

    /// <summary>The sheets in their order.</summary>
    [Authored] public StampSheetAsset[] sheets = [];

    /// <summary>The popup that shows the card.</summary>
    [Authored(Required = true)] public Lazy<UIStampPopup?>? popupTemplate;

    private bool _isWaiting;

    public override ProjectManager.StampModule Module => ProjectManager.I.Stamp;

    public IReadOnlyList<StampSheetAsset> Sheets => sheets;

    public UIStampPopup? PopupTemplate => popupTemplate?.Value;

    public string NameKey => $"Stamp.{ID}.Name";

    public string DescKey => $"Stamp.{ID}.Description";

    public StampSheetAsset Sheet => sheets[ClampedCycle];

    public WrapperDefinition[] Rewards => Sheet.rewards;

    /// <summary>Index of the current sheet.</summary>
    public int Cycle => Storage.GetItemInt(ID, CycleKey, 0);

    /// <summary>Index of the current sheet, limited in case the card has fewer sheets than before.</summary>
    public int ClampedCycle => Math.Clamp(Cycle, 0, sheets.Length - 1);

    /// <summary>Index of the last box with a stamp; -1 if there is none.</summary>
    public int ProgressLevel => Storage.GetItemInt(ID, ProgressLevelKey, -1);

    /// <summary>Index of the last box whose reward has been taken; -1 if there is none.</summary>
    public int ConsumeLevel => Storage.GetItemInt(ID, ConsumeLevelKey, -1);

    /// <summary>Whether a reward can be taken.</summary>
    public bool IsConsumable => ConsumeLevel < ProgressLevel;

    public int StampVersion => Storage.GetItemInt(ID, StampVersionKey, 0);

    /// <summary>Date of the last stamp.</summary>
    public DateTime StampDate
    {
        get => Storage.GetItemDateTime(ID, StampDateTimeKey, DateTime.MinValue);
        private set => Storage.SetItemDateTime(ID, StampDateTimeKey, DateTime.SpecifyKind(value, DateTimeKind.Utc));
    }

    private static DateTime Today => ProjectManager.I.ServerTime.UtcNow.Date;

    private UserData Storage => Module.Storage;

    public void Initialize() => _isWaiting = false;

    public void Deinitialize() { }

    /// <summary>Starts the card anew if its version has changed, or its sheet if the saved boxes can't be right.</summary>
    public void OnAppReady()
    {
        SavedKeys.Move(Storage, "Stamp." + ID, ID);
        int number = FablewickTitleDatabase.GetVersion(version, StampVersion);
        if (number != StampVersion)
        {
            Storage.SetItemInt(ID, StampVersionKey, number);
            StampDate = DateTime.MinValue;
            SetSheet(0);
        }
        // The last reward is always taken together with the change of the sheet.
        else if (ConsumeLevel < -1 || ConsumeLevel > Rewards.Length - 2 || ProgressLevel < ConsumeLevel) SetSheet(ClampedCycle);
    }

    public void OnServerTimeRefresh() => StampToday(1);

    public void OnFirstTimerRefresh() => StampToday(1);

    public void OnTimerDayChanged(int dayChangeAmount) => StampToday(dayChangeAmount);

    /// <summary>Adds a stamp at once.</summary>
    public void Progress() => TryToProgress(1);

    /// <summary>Opens the card if it can open automatically and a reward can be taken.</summary>
    public void TryToOpenPopup()
    {
        if (!isAutoPopup) return;
        if (!Module.AutoPopup) Log.Info(Report(nameof(TryToOpenPopup), "AutoPopup: off"));
        else if (!IsConsumable) Log.Info(Report(nameof(TryToOpenPopup), "not progressed"));
        else if (!_isWaiting)
        {
            Log.Info(Report(nameof(TryToOpenPopup), "opening popup"));
            _isWaiting = true;
            SettingHub.I.UI.BufferStampPopup(this);
        }
    }

    /// <summary>
    /// Opens the card when its turn has come. That happens once, however many days have passed. Returns null if the rewards have been taken
    /// meanwhile.
    /// </summary>
    public UIStampPopup? OpenWaitingPopup()
    {
        _isWaiting = false;
        if (!IsConsumable) return null;
        var popup = SettingHub.I.UI.OpenStampPopup(this);
        // Ignores clicks that were meant for the screen before this one, so that they don't take the rewards.
        Pointer.IgnoreLate(popup.Owner);
        return popup;
    }

    public void OpenPopup() => SettingHub.I.UI.OpenStampPopup(this);

    public StampRewardState GetState(int index) =>
        index <= ConsumeLevel ? StampRewardState.Consumed : index <= ProgressLevel ? StampRewardState.Consumable : StampRewardState.Locked;

    /// <summary>Takes the rewards of all boxes with a stamp.</summary>
    public void Consume()
    {
        int from = ConsumeLevel + 1, to = Math.Min(ProgressLevel, Rewards.Length - 1);
        if (from > to)
        {
            Log.Warning(Report(nameof(Consume), "not consumable"));
            return;
        }
        var rewards = new List<AbstractWrapper?>();
        foreach (var reward in Rewards[from..(to + 1)]) rewards.Merge(reward.GetWrapper());
        Storage.SetItemInt(ID, ConsumeLevelKey, to);
        PingSystem.Ping(this, new StampConsumeEvent(ID));
        if (to == Rewards.Length - 1)
        {
            SetSheet(Math.Min(ClampedCycle + 1, sheets.Length - 1));
            PingSystem.Ping(this, new StampCycleEvent(ID));
        }
        WrapperExtensions.Grant(rewards, null, null, alwaysSaves: true);
    }

    /// <summary>Deletes the saved values of the card.</summary>
    public void ResetSaves() => Storage.DeleteAllItemKeys(ID);

    /// <summary>Adds the stamps for the days that have passed. Several messages can report the same day, which counts only once.</summary>
    private void StampToday(int days)
    {
        var (today, last) = (Today, StampDate);
        if (last == today) return;
        StampDate = today;
        // If the last day is in the future, the clock was ahead before. There is no stamp for today, but the next day counts again.
        if (last < today) TryToProgress(days);
    }

    private void TryToProgress(int days)
    {
        int amount = tolerance < 1 ? days : Math.Min(tolerance, days);
        // Stamps beyond the last box are lost until the sheet's rewards have been taken.
        int level = (int)Math.Min((long)ProgressLevel + Math.Max(0, amount), Rewards.Length - 1);
        if (level > ProgressLevel)
        {
            Storage.SetItemInt(ID, ProgressLevelKey, level);
            PingSystem.Ping(this, new StampProgressEvent(ID));
        }
        Log.Info(Report(nameof(TryToProgress), $"diff = {days}, progress = {amount}"));
        TryToOpenPopup();
    }

    private void SetSheet(int cycle)
    {
        Storage.SetItemInt(ID, CycleKey, cycle);
        Storage.SetItemInt(ID, ConsumeLevelKey, -1);
        Storage.SetItemInt(ID, ProgressLevelKey, -1);
    }

    private string Report(string method, string text) => $"[{nameof(StampAsset)}.{method}][{ID}] {text}; progressLevel = {ProgressLevel}, consumeLevel = {ConsumeLevel}";
}
