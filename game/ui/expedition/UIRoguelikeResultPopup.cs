namespace Stellan.Beta;

public readonly record struct UIRoguelikeResultRegistry(SceneObject Prefab, IReadOnlyList<CurrencyExpression> rewards) : IUICanvasRegistry;

/// <summary>What a run has brought home. It goes by itself after a while, and the run with it.</summary>
public sealed class UIRoguelikeResultPopup : AbstractUIPopupCanvas<UIRoguelikeResultPopup, UIRoguelikeResultRegistry>
{
    /// <summary>One a reward; those that are left over hide.</summary>
    [Authored] public CurrencyContextHolder[] contextHolders = [];

    /// <summary>Shown when the run was won to its last door, and when it came home before.</summary>
    [Authored] public RectShape? allTheWay, early;

    /// <summary>Tells how much of the loot an end like this one leaves.</summary>
    [Authored] public Label? share;

    /// <summary>Says that nothing came along.</summary>
    [Authored] public RectShape? nothing;

    /// <summary>Shown when the run has come higher than any before.</summary>
    [Authored] public RectShape? record;

    /// <summary>Tells that floor.</summary>
    [Authored] public Label? recordText;

    /// <summary>Shows the seconds that are left.</summary>
    [Authored] public ProgressBar? timerSlider;

    private float timer = -1;
    private double touchedAt;
    private bool isLeaving;

    /// <summary>Nothing else would bring the lanes back.</summary>
    public override bool IsEventDisposable => false;

    public bool IsTimerActive { get; private set; }

    private static ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    /// <summary>It closes when the run has been put away.</summary>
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
            if (share != null && Module is { HasRewards: true, LastRoom: { } end }) share.Text = Registry.rewards.Count > 0 ? end.Description : "";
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
        // It stays as long as somebody reads it, or is on his way to the button.
        if (touchedAt != InputQueue.TouchedAt) (touchedAt, timer) = (InputQueue.TouchedAt, SettingHub.I.GameStage.trialResultDuration);
        if (timerSlider != null) timerSlider.Value = timer;
        if (timer <= 0) CloseByItself();
    }

    private bool OnSessionFinished(RoguelikeSessionFinishedEvent _)
    {
        if (!IsActive) return false;
        IsActive = false;
        return true;
    }
}
