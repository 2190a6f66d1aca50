namespace Stellan.Beta;

public readonly record struct UIRoguelikeResultRegistry(SceneObject Prefab, IReadOnlyList<CurrencyExpression> rewards) : IUICanvasRegistry;

/// <summary>Shows what a run has brought home. After a while, it closes by itself, and the run is removed.</summary>
public sealed class UIRoguelikeResultPopup : AbstractUIPopupCanvas<UIRoguelikeResultPopup, UIRoguelikeResultRegistry>
{
    /// <summary>Show one reward each. Those that aren't needed are hidden.</summary>
    [Authored] public CurrencyContextHolder[] contextHolders = [];

    /// <summary>Shown if the run was won up to its last door, and if the party came home earlier.</summary>
    [Authored] public RectShape? allTheWay, early;

    /// <summary>Says which part of the finds this end of the run leaves.</summary>
    [Authored] public Label? share;

    /// <summary>Shown if the run has brought nothing.</summary>
    [Authored] public RectShape? nothing;

    /// <summary>Shown if the run has reached a higher floor than any before.</summary>
    [Authored] public RectShape? record;

    /// <summary>Names this floor.</summary>
    [Authored] public Label? recordText;

    /// <summary>Shows the time that is left until the popup closes by itself.</summary>
    [Authored] public ProgressBar? timerSlider;

    private float timer = -1;
    private double touchedAt;
    private bool isLeaving;

    /// <summary>Dispose requests don't close the popup, because nothing else would bring the lanes back.</summary>
    public override bool IsEventDisposable => false;

    public bool IsTimerActive { get; private set; }

    private static ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    /// <summary>Removes the run. The popup closes when this is done.</summary>
    public override void OnExitClick()
    {
        if (!IsActive || isLeaving) return;
        isLeaving = true;
        Module.CleanSession();
    }

    protected override void ConstructPopup()
    {
        Listen<RoguelikeSessionFinishedEvent>(OnSessionFinished);
        launchAction += () =>
        {
            contextHolders.Set(Registry.rewards);
            if (share != null && Module is { HasRewards: true, LastRoom: { } end }) share.Text = Registry.rewards.Count > 0 ? DescribeShare(end) : "";
            bool isEarly = Module.LastRoom is { t: RoguelikeRoomType.Escape };
            if (allTheWay != null) allTheWay.Owner.ActiveSelf = !isEarly;
            if (early != null) early.Owner.ActiveSelf = isEarly;
            if (nothing != null) nothing.Owner.ActiveSelf = Registry.rewards.Count == 0;
            if (record != null) record.Owner.ActiveSelf = Module.IsRecord;
            if (recordText != null) recordText.Text = Localization.Get("Expedition.NewBest", Module.FloorMax + 1);
            ComeByItself();
            touchedAt = InputQueue.TouchedAt;
            timer = SettingHub.I.GameStage.trialResultDuration;
            IsTimerActive = timer > 0;
            if (timerSlider == null) return;
            timerSlider.Owner.ActiveSelf = IsTimerActive;
            timerSlider.Max = timerSlider.Value = timer;
        };
    }

    protected override void OnFrame()
    {
        if (!IsActive || !IsTimerActive) return;
        timer -= Clock.Delta;
        // A player who reads, or is about to click the button, moves the pointer. Each movement starts the countdown again.
        if (touchedAt != InputQueue.TouchedAt) (touchedAt, timer) = (InputQueue.TouchedAt, SettingHub.I.GameStage.trialResultDuration);
        if (timerSlider != null) timerSlider.Value = timer;
        if (timer <= 0) CloseByItself();
    }

    /// <summary>The description of turning back is written as a question's text, so the result has its own.</summary>
    private static string DescribeShare(RoguelikeRoomSaveData end) =>
        end.t == RoguelikeRoomType.Abort ? Localization.Get("Expedition.TurnedBack", SettingHub.I.roguelike.abort.Percent) : end.Description;

    private bool OnSessionFinished(RoguelikeSessionFinishedEvent _)
    {
        if (!IsActive) return false;
        IsActive = false;
        return true;
    }
}
