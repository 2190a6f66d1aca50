using Corvane.Halcyte.GameModes;
using Wendmoor.Fablewick.UI.Views;

namespace Stellan.Beta;

public readonly record struct UITrialRegistry(SceneObject Prefab, GameStageLevel StageLevel, Loadout Loadout) : IUICanvasRegistry;

/// <summary>
/// Runs a trial from its start until the lanes return. The battle is fought, its stage is saved if necessary, and the result is shown. When
/// the player has closed the result, the battle is removed and the lanes go on fighting.
/// </summary>
public sealed class UITrialPopup : AbstractUIPopupCanvas<UITrialPopup, UITrialRegistry>
{
    /// <summary>The lane in which trials are fought. It is empty otherwise.</summary>
    [Authored(Required = true)] public GameSlotDefinition gameSlot;

    /// <summary>Provides the lane to everything below it.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>Praises a victory. The words depend on how the fight went.</summary>
    [Authored] public Label? victoryWord;

    /// <summary>Shows how much time the battle has left.</summary>
    [Authored(Required = true)] public UITrialPopupTimer timer;

    /// <summary>Hidden when the screen opens.</summary>
    [Authored] public RectShape[] deactivatedGameObjects = [];

    /// <summary>Show the rewards of a victory.</summary>
    [Authored] public RewardView[] rewards = [];

    /// <summary>Objects that are shown if a victory pays something, and if it pays nothing.</summary>
    [Authored] public SceneObject?[] whenPaid = [], whenUnpaid = [];

    /// <summary>Text keys of the question whether to give up.</summary>
    [Authored, TextKey] public string exitTitleKey = "System.Trial.GiveUp.Title", exitMessageKey = "System.Confirm.Exit";

    /// <summary>Text key of this question if the fee is taken only after a victory. The argument is the currency's name.</summary>
    [Authored, TextKey] public string exitUnpaidMessageKey = "System.Trial.GiveUp.Unpaid";

    /// <summary>Text keys that say that the battle hasn't begun yet, or that it is already over.</summary>
    [Authored, TextKey] public string notPlayingMessageKey = "System.GameSlot.NotPlaying", cannotExitMessageKey = "System.GameSlot.CanNotExit";

    /// <summary>Play the introduction of the battle, its victory or defeat, and the return to the lanes.</summary>
    [Authored] public Animator? enterOverlay, victoryOverlay, defeatOverlay, cleanUpOverlay;

    /// <summary>Names of the states that these animators play. A part is over when its animator has left the state.</summary>
    [Authored] public string enterState = "", victoryState = "", defeatState = "", cleanUpState = "";

    /// <summary>Raised before the battle is introduced.</summary>
    [Authored] public BindableEvent onGameInitializeEvent { get; } = new();

    /// <summary>Raised when the battle has been introduced.</summary>
    [Authored] public BindableEvent onFadedInByGameStartEvent { get; } = new();

    /// <summary>Raised when a victory has been celebrated and saved, so that its result can be shown.</summary>
    [Authored] public BindableEvent onFadedOutByVictoryEvent { get; } = new();

    /// <summary>Raised when a defeat has been shown and saved, so that its result can be shown.</summary>
    [Authored] public BindableEvent onFadedOutByDefeatEvent { get; } = new();

    /// <summary>Raised when the screen has been closed after a victory.</summary>
    [Authored] public BindableEvent onExitByVictoryEvent { get; } = new();

    /// <summary>Raised when the screen has been closed after a defeat.</summary>
    [Authored] public BindableEvent onExitByDefeatEvent { get; } = new();

    /// <summary>
    /// The trial that decides whether the lanes are shown. With automatic trials, the next one opens while the last one is still closing.
    /// </summary>
    private static UITrialPopup? _top;

    private bool _wasCleared, _areRewardsOld;

    static UITrialPopup() => World.Resetting += static () => (_top, useAnalytics) = (null, false);

    /// <summary>Whether battles are analysed. For developers only.</summary>
    public static bool useAnalytics { get; set; }

    /// <summary>Dispose requests don't close the trial, because nothing else would bring the lanes back.</summary>
    public override bool IsEventDisposable => false;

    public GameSlot? GameSlot { get; private set; }

    public Loadout? Loadout { get; private set; }

    public GameStageLevel? StageLevel { get; private set; }

    public IReadOnlyList<CurrencyExpression>? VictoryRewards { get; private set; }

    public IReadOnlyList<CurrencyExpression>? DefeatRewards { get; private set; }

    /// <summary>Describes how the battle has ended. Null until then.</summary>
    public GameSlotPlayEndedEvent? gameEndReport { get; private set; }

    private bool IsPlaying => GameSlot!.Manager is { HasModeAI: true } && StageLevel!.IsPlaying() > 0;

    /// <summary>Asks whether to give up.</summary>
    public override void OnExitClick()
    {
        if (!IsActive || !IsPlaying) UIMessageOverlay.ShowRefusal(gameEndReport == null ? notPlayingMessageKey : cannotExitMessageKey);
        else
        {
            timer.Enabled = false;
            string message = StageLevel!.ConsumeEnteringFeeOnSuccess()
                ? Localization.Get(exitUnpaidMessageKey, Localization.Get(StageLevel.GetEnteringCurrency()!.Definition.NameKey))
                : Localization.Get(exitMessageKey);
            SettingHub.I.UI.OpenConfirmPopup(Localization.Get(exitTitleKey), message, GiveUp, () => timer.Enabled = true, false, "Answer.TurnBack", "Answer.FightOn");
        }
    }

    public override bool Escape()
    {
        if (IsActive && IsPlaying) OnExitClick();
        return true;
    }

    /// <summary>Removes the battle and brings the lanes back. Called when the result has been closed.</summary>
    public void CleanUp()
    {
        if (UIToursWindow.IsValid) BringToursBack();
        if (GameSlot?.Manager is IFullscreenGameMode mode) mode.CleanUpCompletely();
        else Log.Error($"[{nameof(UITrialPopup)}.{nameof(CleanUp)}] {GameSlot?.Id} fights no battle that waits for it");
        StartRoutine(Play(cleanUpOverlay, cleanUpState));
    }

    public void SetTimeout() => GameSlot?.Manager?.SetTimeOut();

    public void OpenVictoryPopup() => SettingHub.I.UI.OpenTrialResultVictoryPopup(VictoryRewards, this);

    public void OpenDefeatPopup() => SettingHub.I.UI.OpenTrialResultDefeatPopup(DefeatRewards, this);

    public void OpenDefeatHelpPopup() => SettingHub.I.UI.OpenDefeatHelpPopup(StageLevel);

    protected override void ConstructPopup()
    {
        activateAction += Activate;
        Listen<GameSlotRuntimeDataChangedEvent>(OnRuntimeDataChanged);
        Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
        Listen<GameSlotCleanUpCompleteEvent>(OnCleanUpComplete);
        launchAction += Launch;
        deactivateAction += Deactivate;
        deinitializeAction += () =>
        {
            if (gameEndReport is { } report) (report.IsVictory ? onExitByVictoryEvent : onExitByDefeatEvent).Invoke();
            gameEndReport = null;
        };
    }

    protected override void OnFrame()
    {
        if (_areRewardsOld) RefreshRewards();
    }

    private void Activate()
    {
        _top = this;
        GameSlotFactory.Instance.ToursSetActive(false);
        GameSlotFactory.Instance.TrialSetActive(true);
        foreach (var shape in deactivatedGameObjects) shape.Owner.ActiveSelf = false;
    }

    private void Deactivate()
    {
        if (_top != this) return;
        _top = null;
        GameSlotFactory.Instance.TrialSetActive(false);
        GameSlotFactory.Instance.ToursSetActive(true);
    }

    /// <summary>Shows the lanes at once. This screen fades over the home screen, where their parties have to be visible by then.</summary>
    private void BringToursBack()
    {
        var lanes = GameSlotFactory.Instance;
        lanes.PlaySlotGroup(lanes.tourContext);
        lanes.ToursSetActive(true);
    }

    private void Launch()
    {
        GameSlot = GameSlotFactory.Instance.Instances[gameSlot.Id];
        (Loadout, StageLevel, gameEndReport) = (Registry.Loadout, Registry.StageLevel, null);
        _wasCleared = StageLevel.IsLevelCleared();
        RefreshRewards();
        DefeatRewards = StageLevel.GetDefeatRewards(true);
        contextHolder.SetContext(gameSlot);

        if (!GameSlot.IsUnlocked) GameSlot.SetIsUnlocked(true);
        GameSlot.ResetCharacters();
        Log.Info($"Opened:\n{string.Join(",", Loadout.CharacterIds)}");
        GameSlot.SetCharacterIds(Loadout.CharacterIds);
        LogParty("SetCharacterIds");
        GameSlot.SetStageLevel(StageLevel);
        LogParty("SetStageLevel");
        GameSlot.Play();
        LogParty("Play");
        timer.SetTimer(StageLevel);
        StartRoutine(Enter());
    }

    private void LogParty(string step) => Log.Info($"{step}:\n{string.Join(",", GameSlot!.CharacterIds)}");

    /// <summary>
    /// Updates the rewards of a victory. A level that is won for the first time counts as cleared before its battle has ended, so whether
    /// it had been won before is remembered from the start.
    /// </summary>
    private void RefreshRewards()
    {
        _areRewardsOld = false;
        VictoryRewards = _wasCleared ? StageLevel!.GetVictoryOnRetryRewards(true) : StageLevel!.GetVictoryOnFirstRewards(true);
        rewards.Set(VictoryRewards);
        ActiveStates.Set(VictoryRewards is [_, ..], whenPaid, whenUnpaid);
    }

    private IEnumerator<Wait?> Enter()
    {
        onGameInitializeEvent.Invoke();
        yield return Wait.Until(() => StageLevel!.IsPlaying() >= 1);
        yield return Wait.For(Play(enterOverlay, enterState));
        onFadedInByGameStartEvent.Invoke();
    }

    private IEnumerator<Wait?> Leave(GameSlotPlayEndedEvent report)
    {
        yield return Wait.For(report.IsVictory ? Play(victoryOverlay, victoryState) : Play(defeatOverlay, defeatState));
        if (StageLevel!.GetStage()!.Definition.flushAsset is { } flush)
        {
            bool isSaved = false;
            flush.Invoke(() => isSaved = true);
            yield return Wait.Until(() => isSaved);
        }
        (report.IsVictory ? onFadedOutByVictoryEvent : onFadedOutByDefeatEvent).Invoke();
        PingSystem.Ping(this, new UITrialResultPopupRequested(report.IsVictory, report.GameStageLevel!.StageId, report.GameStageLevel.StageLevel));
    }

    private static IEnumerator<Wait?> Play(Animator? overlay, string state)
    {
        if (overlay == null) yield break;
        overlay.Play(state);
        yield return Wait.Until(() => overlay.GetState().Is(state));
        yield return Wait.While(() => overlay.GetState().Is(state));
    }

    /// <summary>Gives up, unless the battle had already ended before the question stopped the time.</summary>
    private void GiveUp()
    {
        timer.Enabled = true;
        if (gameEndReport == null && IsPlaying) GameSlot!.Manager!.SetDefeat();
        else UIMessageOverlay.ShowRefusal(cannotExitMessageKey);
    }

    private bool OnRuntimeDataChanged(GameSlotRuntimeDataChangedEvent message)
    {
        if (gameEndReport == null && message.GameSlotId == StageLevel?.GetStage()?.Slot?.Id) _areRewardsOld = true;
        return true;
    }

    private bool OnPlayEnded(GameSlotPlayEndedEvent message)
    {
        if (!IsActive || gameEndReport != null || message.GameSlotId != GameSlot!.Id) return false;
        RefreshRewards();
        gameEndReport = message;
        timer.StopTimer();
        if (GameSlot.Manager is { } battle) victoryWord?.SetKey(battle.PraiseVictory());
        StartRoutine(Leave(message));
        return true;
    }

    private bool OnCleanUpComplete(GameSlotCleanUpCompleteEvent message)
    {
        if (!IsActive || message.GameSlotId != GameSlot!.Id) return false;
        IsActive = false;
        return true;
    }
}
