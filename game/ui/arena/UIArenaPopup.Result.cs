/*
 * Ends a session. FinalizeSession, reached when the last duel is counted or the player gives up,
 * works out score and rewards and starts Report, which uploads the score, pays the rewards and
 * shows the result. From then on Confirm can close the popup through Close, even while Report is
 * still waiting. Both ways call ReturnLanes, which acts only on the first call.
 */
using Corvane.Halcyte.GameModes;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

// The end of a session: its score and rewards are saved and shown, and the lanes return.
public sealed partial class UIArenaPopup
{
    /// <summary>The player's score after the session.</summary>
    public long NewScore { get; private set; }

    /// <summary>
    /// Null until the session is finalized, and possibly afterwards too, so readers must allow for
    /// it.
    /// </summary>
    public IReadOnlyList<CurrencyExpression>? ResultRewards { get; private set; }

    /// <summary>
    /// The first is set when the stop is requested, the second when its callback has run. Close
    /// waits for the second.
    /// </summary>
    private bool isReturning, areLanesBack;

    /// <summary>
    /// A tie counts as a defeat: 2 to 2 gives false. So does giving up, which sets the victories to
    /// 0.
    /// </summary>
    private bool IsVictory => VictoryCount > DefeatCount;

    /// <summary>Closes the session. Its result is saved even if the player hasn't waited to see it.</summary>
    public void Confirm()
    {
        if (!isFinalized || isConfirmed) return;
        isConfirmed = true;
        Log.Info($"[{nameof(UIArenaPopup)}.{nameof(Confirm)}] newScore = {NewScore}, resultRewards = {string.Join(", ", ResultRewards ?? [])}");
        double start = Clock.RealSeconds;
        closingOverlay.Owner.ActiveSelf = true;
        closingOverlay.Play(closingOverlayInitialStateName);
        ReturnLanes();
        StartRoutine(Close(start));
    }

    private void ReturnLanes()
    {
        if (isReturning) return;
        isReturning = true;
        Module.Stop(null, () =>
        {
            areLanesBack = true;
            ShowLanes();
        });
    }

    private void FinalizeSession()
    {
        // Set first, because the slot reports and SetSessionForcedDefeat return early once it is
        // true. This keeps the session from being finalized twice.
        isFinalized = true;
        var (playerScore, rivalScore) = (Registry.PlayerScore, Registry.RivalScore);
        var tier = ArenaTier.GetTier(playerScore)!;
        long score;
        CurrencyExpression[]? rewards;
        if (IsVictory)
        {
            tier.GetVictoryScore(playerScore, rivalScore, VictoryCount, DefeatCount, out score);
            tier.GetVictoryRewards(playerScore, rivalScore, out rewards);
            Module.SetVictory();
        }
        else
        {
            tier.GetDefeatScore(playerScore, rivalScore, VictoryCount, DefeatCount, out score);
            tier.GetDefeatRewards(playerScore, rivalScore, out rewards);
            Module.SetDefeat();
        }
        (NewScore, ResultRewards) = (score, rewards);
        Log.Info($"[{nameof(UIArenaPopup)}.{nameof(FinalizeSession)}] newScore = {NewScore}, resultRewards = {string.Join(", ", rewards ?? [])}");
        StartRoutine(Report());
    }

    private IEnumerator<Wait?> Report()
    {
        double start = Clock.RealSeconds;
        bool isProcessing = true, isAbandoned = false;
        Freeze();
        var context = IsVictory ? ProjectManager.ArenaModule.ScoreUpdateContext.SessionVictory : ProjectManager.ArenaModule.ScoreUpdateContext.SessionDefeat;
        // Noted before the upload, whose callbacks settle it: Reward pays what is due, a failure
        // forgets it.
        Module.NoteDue(context, NewScore, ResultRewards);
        var upload = new ArenaScoreUpload(context, NewScore);
        // isProcessing ends only after the second flush, in Reward, so the result waits until the
        // rewards are saved too. The callbacks don't need this routine to be still running.
        BackEndTransactionManager.Instance.FlushAll(_ => upload.Begin(() => Reward(() => isProcessing = false), () =>
        {
            // This also applies if the player has already left the duels.
            Module.ForgetDue();
            (isProcessing, isAbandoned) = (false, true);
        }));
        // The delay runs alongside the upload. With a delay of 1 second, an upload of 0.4 seconds
        // adds no wait, while one of 3 seconds shows the loading screen for the last 2.
        yield return Wait.Until(() => Clock.RealSeconds - start >= gameFinishDelay);
        if (isConfirmed) yield break;
        if (isProcessing)
        {
            PingSystem.Ping(this, new UILoadActivateRequest(0));
            yield return Wait.While(() => isProcessing);
            PingSystem.Ping(this, new UILoadDeactivateRequest(0));
        }
        if (isAbandoned)
        {
            Module.Stop(null, Abandon);
            yield break;
        }
        if (!upload.IsCounted)
        {
            // Must precede Activate, which reads NewScore: the difference becomes 0 and the tier
            // stays the same.
            NewScore = Registry.PlayerScore;
            UIMessageOverlay.ShowRefusal("Arena.TooLate");
        }
        UIArenaPopupResult result = IsVictory ? Owner.GetBelow<UIArenaPopupVictoryResult>()! : Owner.GetBelow<UIArenaPopupDefeatResult>()!;
        (IsVictory ? onSessionVictoryEvent : onSessionDefeatEvent).Invoke();
        result.Owner.ActiveSelf = true;
        result.Activate();
        ComeByItself();

        // The result stays until the player closes it, but the lanes don't wait for so long.
        yield return Wait.Seconds(mostSecondsOfRest);
        ReturnLanes();
    }

    /// <summary>Stops the duels that are still being fought.</summary>
    private void Freeze()
    {
        // After giving up, some lanes may still be fighting. Those that have reached victory or
        // defeat keep that state.
        foreach (var view in slotViews)
            if (view.contextHolder.GameSlot?.Manager is { HasModeAI: true } mode && mode.ModeAI!.CurrentState is not (ArenaModeVictoryState or ArenaModeDefeatState))
                mode.ModeAI.SetState(nameof(ArenaModeCinematicState));
    }

    private void Reward(Action onSaved)
    {
        Module.PayDue();
        BackEndTransactionManager.Instance.FlushAll(_ =>
        {
            Log.Info($"[{nameof(UIArenaPopup)}.{nameof(Reward)}] flush success");
            onSaved();
        });
    }

    /// <summary>Closes the duels and the arena's lobby at once, because the score couldn't be saved.</summary>
    private void Abandon()
    {
        if (World.Find<UIArenaLobbyPopup>() is { IsActive: true } lobby) lobby.OnExitClick();
        Dispose();
    }

    private IEnumerator<Wait?> Close(double start)
    {
        // Counted from the call of Confirm. With a minimum of 1 second, lanes that are back after
        // 0.4 seconds still wait until 1.
        yield return Wait.Until(() => areLanesBack && Clock.RealSeconds - start >= exitOverlayMinLifetime);
        yield return Wait.Until(() => closingOverlay.GetState().Is(closingOverlayFadeOutStateName));
        Dispose();
    }
}
