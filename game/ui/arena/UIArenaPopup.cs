using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

public readonly record struct UIArenaRegistry(
    SceneObject Prefab, long PlayerScore, ArenaRivalData PlayerData, int[] PlayerSlotOrder, long RivalScore, ArenaRivalData RivalData, UIArenaRegistry.Mode SlotPlayMode) : IUICanvasRegistry
{
    /// <summary>When the next duel begins.</summary>
    public enum Mode
    {
        /// <summary>When the one before has ended.</summary>
        StartOnResult = 0,

        /// <summary>A while after the one before.</summary>
        Interval = 1,

        /// <summary>At once.</summary>
        StartOnBegin = 2,
    }
}

/// <summary>
/// The duels of one session, from their first blow to the lanes' return: whoever wins more of them wins the session. Its
/// result is stored before it is shown.
/// </summary>
public sealed partial class UIArenaPopup : AbstractUIPopupCanvas<UIArenaPopup, UIArenaRegistry>
{
    /// <summary>One for each duel, in the order in which they begin.</summary>
    [Authored] public UIArenaPopupItem[] slotViews = [];

    /// <summary>Cover the screen before the first duel, and on the way back.</summary>
    [Authored(Required = true)] public Animator openingOverlay, closingOverlay;

    /// <summary>The state in which that overlay begins.</summary>
    [Authored] public string openingOverlayInitialStateName = "", closingOverlayInitialStateName = "";

    /// <summary>The closing overlay has come so far that the screen may go.</summary>
    [Authored] public string closingOverlayFadeOutStateName = "";

    /// <summary>Least seconds that the two overlays stay.</summary>
    [Authored] public float enteringOverlayMinLifetime = 1, exitOverlayMinLifetime = 1;

    /// <summary>Least seconds before the first duel, and between the last one and the result.</summary>
    [Authored] public float gameStartDelay = 1, gameFinishDelay = 1;

    /// <summary>The lanes fight again behind a result that stays open for longer.</summary>
    [Authored] public float mostSecondsOfRest = 20;

    /// <summary>All is as before a session.</summary>
    [Authored] public BindableEvent onResetPopupEvent { get; } = new();

    /// <summary>The screen has opened, before the first duel.</summary>
    [Authored] public BindableEvent onOpenPopupEvent { get; } = new();

    /// <summary>The lanes' own battles have stopped.</summary>
    [Authored] public BindableEvent afterTourCleanUpEvent { get; } = new();

    /// <summary>The duels have begun.</summary>
    [Authored] public BindableEvent afterArenaStartEvent { get; } = new();

    /// <summary>A duel was won.</summary>
    [Authored] public BindableEvent onSlotVictoryEvent { get; } = new();

    /// <summary>A duel was lost.</summary>
    [Authored] public BindableEvent onSlotDefeatEvent { get; } = new();

    /// <summary>The session was won; its result shows.</summary>
    [Authored] public BindableEvent onSessionVictoryEvent { get; } = new();

    /// <summary>The session was lost; its result shows.</summary>
    [Authored] public BindableEvent onSessionDefeatEvent { get; } = new();

    private bool isPlaying, isFinalized, isConfirmed;

    /// <summary>Nothing else would bring the lanes back.</summary>
    public override bool IsEventDisposable => false;

    public ProjectManager.ArenaModule Module => ProjectManager.I.Arena;

    public int VictoryCount { get; private set; }

    public int DefeatCount { get; private set; }

    /// <summary>Leaves, or gives up after a question while duels are fought.</summary>
    public override void OnExitClick()
    {
        var settings = SettingHub.I.arena;
        if (isPlaying && !isFinalized)
            SettingHub.I.UI.OpenConfirmPopup(Localization.Get(settings.exitTitleMessageKey), Localization.Get(settings.exitBodyMessageKey), SetSessionForcedDefeat, null, false, "Answer.Leave", "Answer.FightOn");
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

    /// <summary>All duels count as lost. The question may have stood there until they were decided.</summary>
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
        // The arena's door may still stand open behind it.
        GameSlotFactory.Instance.ArenasSetActive(UIArenaLobbyPopup.IsValid);
        GameSlotFactory.Instance.ToursSetActive(true);
    }

    private void Activate()
    {
        Log.Info($"[{nameof(UIArenaPopup)}.{nameof(Activate)}] {Registry.SlotPlayMode}, score = {Registry.PlayerScore}, order = {string.Join(",", Registry.PlayerSlotOrder)}, rival = {Registry.RivalData.User}, score = {Registry.RivalScore}");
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
            // Given up meanwhile.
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
