using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

public readonly record struct UIArenaRegistry(
    SceneObject Prefab, long PlayerScore, ArenaRivalData PlayerData, int[] PlayerSlotOrder, long RivalScore, ArenaRivalData RivalData, UIArenaRegistry.Mode SlotPlayMode) : IUICanvasRegistry
{
    /// <summary>Determines when the next duel begins.</summary>
    public enum Mode
    {
        /// <summary>The next duel begins when the previous one has ended.</summary>
        StartOnResult = 0,

        /// <summary>The next duel begins some time after the previous one has begun.</summary>
        Interval = 1,

        /// <summary>All duels begin at once.</summary>
        StartOnBegin = 2,
    }
}

/// <summary>
/// Runs the duels of one session until the lanes return. The player who wins more duels wins the session. The result is saved before it is
/// shown.
/// </summary>
public sealed partial class UIArenaPopup : AbstractUIPopupCanvas<UIArenaPopup, UIArenaRegistry>
{
    /// <summary>The duels, in the order in which they begin.</summary>
    [Authored] public UIArenaPopupItem[] slotViews = [];

    /// <summary>Cover the screen before the first duel, and on the way back.</summary>
    [Authored(Required = true)] public Animator openingOverlay, closingOverlay;

    /// <summary>Names of the states in which these overlays begin.</summary>
    [Authored] public string openingOverlayInitialStateName = "", closingOverlayInitialStateName = "";

    /// <summary>Name of the closing overlay's state from which on the screen can be closed.</summary>
    [Authored] public string closingOverlayFadeOutStateName = "";

    /// <summary>Shortest times, in real seconds, for which the two overlays stay.</summary>
    [Authored] public float enteringOverlayMinLifetime = 1, exitOverlayMinLifetime = 1;

    /// <summary>Shortest times, in real seconds, before the first duel, and between the last one and the result.</summary>
    [Authored] public float gameStartDelay = 1, gameFinishDelay = 1;

    /// <summary>Time, in seconds, after which the lanes fight again, even if the result is still open.</summary>
    [Authored] public float mostSecondsOfRest = 20;

    /// <summary>Raised when the screen is reset before a session.</summary>
    [Authored] public BindableEvent onResetPopupEvent { get; } = new();

    /// <summary>Raised when the screen has opened, before the first duel.</summary>
    [Authored] public BindableEvent onOpenPopupEvent { get; } = new();

    /// <summary>Raised when the lanes' own battles have stopped.</summary>
    [Authored] public BindableEvent afterTourCleanUpEvent { get; } = new();

    /// <summary>Raised when the duels have begun.</summary>
    [Authored] public BindableEvent afterArenaStartEvent { get; } = new();

    /// <summary>Raised when a duel has been won.</summary>
    [Authored] public BindableEvent onSlotVictoryEvent { get; } = new();

    /// <summary>Raised when a duel has been lost.</summary>
    [Authored] public BindableEvent onSlotDefeatEvent { get; } = new();

    /// <summary>Raised when the session has been won and its result is shown.</summary>
    [Authored] public BindableEvent onSessionVictoryEvent { get; } = new();

    /// <summary>Raised when the session has been lost and its result is shown.</summary>
    [Authored] public BindableEvent onSessionDefeatEvent { get; } = new();

    private bool isPlaying, isFinalized, isConfirmed;

    /// <summary>Dispose requests don't close the popup, because nothing else would bring the lanes back.</summary>
    public override bool IsEventDisposable => false;

    public ProjectManager.ArenaModule Module => ProjectManager.I.Arena;

    public int VictoryCount { get; private set; }

    public int DefeatCount { get; private set; }

    /// <summary>Closes the result, or asks whether to give up while the duels are being fought.</summary>
    public override void OnExitClick()
    {
        var settings = SettingHub.I.arena;
        if (isPlaying && !isFinalized)
        {
            SettingHub.I.UI.OpenConfirmPopup(Localization.Get(settings.exitTitleMessageKey), Localization.Get(settings.exitBodyMessageKey),
                SetSessionForcedDefeat, null, false, "Answer.Leave", "Answer.FightOn");
        }
        else if (!isFinalized || isConfirmed) Log.Warning($"[{nameof(UIArenaPopup)}.{nameof(OnExitClick)}] exit not available.");
        else Confirm();
    }

    public override bool Escape()
    {
        OnExitClick();
        return true;
    }

    public void ReportSlotVictory(UIArenaPopupItem view)
    {
        if (!isPlaying || isFinalized) return;
        VictoryCount++;
        onSlotVictoryEvent.Invoke();
        Owner.GetBelow<UIArenaPopupVictoryCount>()?.Ping();
        GoOn(view);
    }

    public void ReportSlotDefeat(UIArenaPopupItem view)
    {
        if (!isPlaying || isFinalized) return;
        DefeatCount++;
        onSlotDefeatEvent.Invoke();
        Owner.GetBelow<UIArenaPopupDefeatCount>()?.Ping();
        GoOn(view);
    }

    /// <summary>
    /// Gives the session up, so that all duels count as lost. Does nothing if they were decided while the question was open.
    /// </summary>
    public void SetSessionForcedDefeat()
    {
        if (isFinalized) return;
        (VictoryCount, DefeatCount) = (0, slotViews.Length);
        foreach (var view in slotViews) view.Forfeit();
        FinalizeSession();
    }

    protected override void ConstructPopup()
    {
        activateAction += Activate;
        launchAction += () => StartRoutine(StartSession());
        deactivateAction += () =>
        {
            foreach (var view in slotViews) view.OnPopupDisabled();
            ShowLanes();
        };
    }

    private static void ShowLanes()
    {
        // The arena's lobby may still be open behind this screen.
        GameSlotFactory.Instance.ArenasSetActive(UIArenaLobbyPopup.IsValid);
        GameSlotFactory.Instance.ToursSetActive(true);
    }

    private void Activate()
    {
        Log.Info($"[{nameof(UIArenaPopup)}.{nameof(Activate)}] {Registry.SlotPlayMode}, score = {Registry.PlayerScore}, "
            + $"order = {string.Join(",", Registry.PlayerSlotOrder)}, rival = {Registry.RivalData.User}, score = {Registry.RivalScore}");
        GameSlotFactory.Instance.ToursSetActive(false);
        GameSlotFactory.Instance.ArenasSetActive(true);
        foreach (var view in slotViews) view.Initialize();
        foreach (var part in Owner.AllBelow<UIArenaPopupComponent>()) part.Initialize();
        openingOverlay.Owner.ActiveSelf = true;
        closingOverlay.Owner.ActiveSelf = false;
        foreach (var result in Owner.AllBelow<UIArenaPopupResult>()) result.Owner.ActiveSelf = false;
        onResetPopupEvent.Invoke();
    }

    private IEnumerator<Wait?> StartSession()
    {
        onOpenPopupEvent.Invoke();
        for (int i = 0; i < slotViews.Length; i++) slotViews[i].contextHolder.SetContext(Module.Slots[Registry.PlayerSlotOrder[i]]);
        yield return null;

        var lanes = GameSlotFactory.Instance;
        lanes.StopSlotGroup(lanes.tourContext);
        yield return Wait.Until(() => lanes.IsSlotGroupStopped(lanes.tourContext));
        afterTourCleanUpEvent.Invoke();
        yield return null;

        double start = Clock.RealSeconds;
        yield return Wait.Until(() => Clock.RealSeconds - start >= enteringOverlayMinLifetime);
        openingOverlay.Play(openingOverlayInitialStateName);
        yield return Wait.Until(() => Clock.RealSeconds - start >= gameStartDelay);
        yield return Wait.For(Play());
        openingOverlay.Owner.ActiveSelf = false;
        afterArenaStartEvent.Invoke();
    }

    private IEnumerator<Wait?> Play()
    {
        isPlaying = true;
        if (Registry.SlotPlayMode == UIArenaRegistry.Mode.StartOnResult)
        {
            slotViews[0].Play();
            yield break;
        }
        foreach (var view in slotViews)
        {
            if (Registry.SlotPlayMode == UIArenaRegistry.Mode.Interval) yield return Wait.Seconds(SettingHub.I.arena.slotPlayInterval);
            // The player may have given up meanwhile.
            if (isFinalized) yield break;
            view.Play();
        }
    }

    private void GoOn(UIArenaPopupItem view)
    {
        if (VictoryCount + DefeatCount == slotViews.Length) FinalizeSession();
        else if (Registry.SlotPlayMode == UIArenaRegistry.Mode.StartOnResult && Array.IndexOf(slotViews, view) + 1 is var next && next < slotViews.Length) slotViews[next].Play();
    }
}
