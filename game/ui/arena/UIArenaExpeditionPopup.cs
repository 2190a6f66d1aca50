using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

public readonly record struct UIArenaExpeditionRegistry(
    SceneObject Prefab, long PlayerScore, ArenaRivalData PlayerData, long RivalScore, ArenaRivalData RivalData, UIArenaRegistry.Mode PlayMode) : IUICanvasRegistry;

/// <summary>
/// The line-up before the duels. The player decides which of their parties meets which of the rival's, or sends the rival away, which
/// counts as a defeat.
/// </summary>
public sealed class UIArenaExpeditionPopup : AbstractUIPopupCanvas<UIArenaExpeditionPopup, UIArenaExpeditionRegistry>
{
    private const double SplashSeconds = 2;
    private const string Switch = "Active Switch";

    /// <summary>Announces both players. Started by "Splash Trigger".</summary>
    [Authored(Required = true)] public Animator splashAnimator;

    /// <summary>Canvas of the announcement. When left out, the one on the animator's object.</summary>
    [Authored] public Canvas? splashCanvas;

    /// <summary>Fits this canvas to the window. When left out, the one on the same object.</summary>
    [Authored] public CanvasScaler? splashCanvasScaler;

    /// <summary>Show the portraits of both players.</summary>
    [Authored(Required = true)] public Image playerPortrait, rivalPortrait;

    /// <summary>Show the players' names, and the total score of each side's parties.</summary>
    [Authored(Required = true)] public Label playerNickname, playerBattleScore, rivalNickname, rivalBattleScore;

    /// <summary>Cards of the parties, one for each lane of the arena and in the lanes' order.</summary>
    [Authored] public UIArenaExpeditionPopupParty[] playerParties = [], rivalParties = [];

    /// <summary>Numbers of the duels, in their order.</summary>
    [Authored] public Box[] numbers = [];

    /// <summary>Colours of a duel's number if the duel will probably be won or lost.</summary>
    [Authored] public Colour likely, unlikely;

    /// <summary>Says how many duels will probably be won or lost, and how many are open.</summary>
    [Authored(Required = true)] public Label forecast;

    /// <summary>Opens and closes the details of a party by its switch "Active Switch".</summary>
    [Authored(Required = true)] public Animator detailAnimator;

    /// <summary>Show the details of a party.</summary>
    [Authored(Required = true)] public UIPartyDetail playerPartyDetail, rivalPartyDetail;

    /// <summary>Speed at which swapped cards glide, as the part of the remaining way per second.</summary>
    [Authored] public float swapSpeed = 12;

    private UIArenaExpeditionPopupPartySwap[] playerSwaps = [];
    private UIArenaExpeditionPopupPartySwap? selectedSwap;

    static UIArenaExpeditionPopup() => World.Resetting += static () => IsValid = false;

    /// <summary>Whether the popup is open and the announcement is over.</summary>
    public static bool IsValid { get; private set; }

    /// <summary>Dispose requests don't close the popup, because the player has already paid for the rival.</summary>
    public override bool IsEventDisposable => false;

    public ArenaRivalData PlayerData => Registry.PlayerData;

    public ArenaRivalData RivalData => Registry.RivalData;

    public (long Player, long Rival) Scores => (Registry.PlayerScore, Registry.RivalScore);

    /// <summary>The back key closes only the details of a party.</summary>
    public override bool Escape()
    {
        if (detailAnimator.Owner.IsActive && detailAnimator.GetBool(Switch)) OnCloseDetailClick();
        return true;
    }

    public void OpenDetail(UIArenaExpeditionPopupParty party)
    {
        if (!IsActive) return;
        CancelSwap();
        var (shown, hidden) = party.partyType == UIArenaExpeditionPopupParty.PartyType.Player ? (playerPartyDetail, rivalPartyDetail) : (rivalPartyDetail, playerPartyDetail);
        hidden.Owner.ActiveSelf = false;
        shown.Owner.ActiveSelf = true;
        shown.Refresh(party.SlotData);
        detailAnimator.Owner.ActiveSelf = true;
        detailAnimator.SetBool(Switch, true);
    }

    public void OnCloseDetailClick()
    {
        if (IsActive) detailAnimator.SetBool(Switch, false);
    }

    /// <summary>Chooses a card to be swapped. The first card waits for the second one.</summary>
    public void OnSwapClick(UIArenaExpeditionPopupPartySwap swap)
    {
        if (!IsActive || swap == selectedSwap) return;
        if (selectedSwap is not { } first)
        {
            selectedSwap = swap;
            foreach (var card in playerSwaps) card.SetSwapState(card == swap ? UIArenaExpeditionPopupPartySwap.SwapState.Selected : UIArenaExpeditionPopupPartySwap.SwapState.Waiting);
            return;
        }
        var (one, other) = (first.pivot.Owner, swap.pivot.Owner);
        var (place, otherPlace) = (one.SiblingIndex, other.SiblingIndex);
        // The card with the higher index is moved first, because this doesn't change the indices behind it.
        if (place > otherPlace) (one, other, place, otherPlace) = (other, one, otherPlace, place);
        other.SiblingIndex = place;
        one.SiblingIndex = otherPlace;
        first.Provoke();
        swap.Provoke();
        CancelSwap();
        Weigh();
    }

    public void CancelSwap()
    {
        selectedSwap = null;
        foreach (var card in playerSwaps) card.SetSwapState(UIArenaExpeditionPopupPartySwap.SwapState.Unselected);
    }

    public void OnBackgroundClick()
    {
        if (IsActive) CancelSwap();
    }

    /// <summary>Asks whether to send the rival away. All duels then count as lost.</summary>
    public void OnAbortClick()
    {
        if (!IsActive) return;
        CancelSwap();
        var settings = SettingHub.I.arena;
        SettingHub.I.UI.OpenConfirmPopup(
            Localization.Get(settings.expeditionAbortPopupTitleKey), Localization.Get(settings.expeditionAbortPopupBodyKey),
            Abort, null, false, "Arena.SendAway", "Answer.Stay");
    }

    public void OnEnterClick()
    {
        if (!IsActive) return;
        IsActive = false;
        CancelSwap();
        var pivots = playerSwaps[0].pivot.Owner.Parent!.Children;
        if (pivots.Count != playerParties.Length) throw new InvalidOperationException("Party Count is not equal to child count");
        int[] order = [.. pivots.Select(pivot => Array.FindIndex(playerSwaps, s => s.pivot.Owner == pivot))];
        ProjectManager.I.Arena.Play(Registry.PlayerScore, PlayerData, order, Registry.RivalScore, RivalData, Registry.PlayMode);
    }

    protected override void ConstructPopup()
    {
        if (splashCanvas == null || splashCanvasScaler == null)
        {
            Log.Error($"Splash Canvas or CanvasScaler is not assigned in {Name}.");
            splashCanvas = splashAnimator.Get<Canvas>();
            splashCanvasScaler = splashAnimator.Get<CanvasScaler>();
        }
        initializeAction += () => playerSwaps = Array.ConvertAll(playerParties, static p => p.Get<UIArenaExpeditionPopupPartySwap>()!);
        launchAction += Launch;
        deactivateAction += static () => IsValid = false;
        refreshScreenAction += () =>
        {
            splashCanvas!.SortingOrder = Order + 1;
            splashCanvasScaler!.Match = canvasScaler!.Match;
        };
    }

    private void Launch()
    {
        StartRoutine(Announce());
        detailAnimator.Owner.ActiveSelf = false;
        foreach (var party in playerParties) party.Refresh();
        foreach (var party in rivalParties) party.Refresh();
        var account = App.Instance.AccountData;
        playerPortrait.Sprite = account.GetLocalPlayerPortraitIcon();
        playerNickname.Text = Nicknames.Show(PlayerData.User.Nickname);
        playerBattleScore.Text = Write(SumUp(playerParties));
        rivalPortrait.Sprite = account.GetPortraitIcon(RivalData.User.PortraitName);
        rivalNickname.Text = Nicknames.Show(RivalData.User.Nickname);
        rivalBattleScore.Text = Write(SumUp(rivalParties));
        Weigh();

        static string Write(long score) => $"{score:N0}";
    }

    private static long SumUp(UIArenaExpeditionPopupParty[] parties) => parties.Sum(static p => (long)p.BattleScore);

    /// <summary>
    /// Shows how each duel will probably end: the score of the weaker party is pale, and the duel's number has the colour for a likely
    /// victory or defeat.
    /// </summary>
    private void Weigh()
    {
        int[] outlooks = new int[playerParties.Length];
        for (int i = 0; i < playerParties.Length; i++)
        {
            int duel = playerSwaps[i].pivot.Owner.SiblingIndex;
            var (own, rival) = (playerParties[i], rivalParties[duel]);
            int outlook = outlooks[i] = DuelForecast.Of(own.SlotData, rival.SlotData);
            own.detail.battleScoreText.Colour = Palette.Find(outlook < 0 ? "Faded" : "Ink");
            rival.detail.battleScoreText.Colour = Palette.Find(outlook > 0 ? "Faded" : "Ink");
            numbers[duel].Colour = outlook > 0 ? likely : outlook < 0 ? unlikely : Palette.Find("TealDeep");
        }
        forecast.Text = Localization.Get("Arena.Forecast", outlooks.Count(static o => o > 0), outlooks.Count(static o => o == 0), outlooks.Count(static o => o < 0));
    }

    private IEnumerator<Wait?> Announce()
    {
        splashAnimator.Owner.ActiveSelf = true;
        splashAnimator.SetTrigger("Splash Trigger");
        yield return Wait.Seconds(SplashSeconds);
        splashAnimator.Owner.ActiveSelf = false;
        IsValid = true;
    }

    private void Abort()
    {
        PingSystem.Ping(this, new UILoadActivateRequest(0));
        ArenaTier.GetTier(Registry.PlayerScore)!.GetDefeatScore(Registry.PlayerScore, Registry.RivalScore, 0, playerParties.Length, out long newScore);
        new ArenaScoreUpload(ProjectManager.ArenaModule.ScoreUpdateContext.SessionDefeat, newScore).Begin(Leave, Leave);

        void Leave()
        {
            PingSystem.Ping(this, new UILoadDeactivateRequest(0));
            IsActive = false;
        }
    }
}
