using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

public readonly record struct UIArenaLobbyRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The arena's lobby. It shows the player's season and parties, and leads to the next rival.</summary>
public sealed class UIArenaLobbyPopup : AbstractUIPopupCanvas<UIArenaLobbyPopup, UIArenaLobbyRegistry>
{
    /// <summary>Two players who have been matched.</summary>
    public readonly record struct ArenaData(long playerScore, ArenaRivalData playerData, long rivalScore, ArenaRivalData rivalData);

    internal const string SkipSequenceKey = "Arena_SkipSequence", SkipExpeditionKey = "Arena_SkipExpedition";
    private const double SecondsBetweenTries = 0.1;

    /// <summary>Switch whether all duels begin at once, and whether the session begins without the line-up.</summary>
    [Authored(Required = true)] public Toggle sequenceToggle, expeditionToggle;

    /// <summary>Changes how the duels begin. For developers only.</summary>
    [Authored] public RectShape? sequenceButton;

    /// <summary>Shows how the duels begin. For developers only.</summary>
    [Authored] public Label? sequenceLabel;

    /// <summary>Provide the lanes of the arena with their parties.</summary>
    [Authored] public GameSlotContextHolder[] parties = [];

    /// <summary>Shows the total score of all parties.</summary>
    [Authored(Required = true)] public Label battleScore;

    /// <summary>Shows the price of the next session.</summary>
    [Authored(Required = true)] public CurrencyContextHolder feeContextHolder;

    /// <summary>Gets the price in gems, or 0 while the player has a ticket.</summary>
    [Authored] public GameObjectComparisonActiveSetter? feeComparisonSetter;

    /// <summary>The button that finds a rival, with a look for when it can be used and for when it can't.</summary>
    [Authored(Required = true)] public RectShape playEnabledButton, playDisabledButton;

    /// <summary>Template of the popup in which the player chooses a ranking.</summary>
    [Authored(Required = true)] public Lazy<UIArenaLeaderboardPopup?> leaderboardPopup;

    private bool skipSequence, skipExpedition, isDirty, _isEntering, _isNewDay;
    private UIArenaRegistry.Mode playMode;

    static UIArenaLobbyPopup() => World.Resetting += static () => IsValid = false;

    /// <summary>Whether the lobby is open.</summary>
    public static bool IsValid { get; private set; }

    /// <summary>The lobby counts as a display, so that the menu stays visible and can close it.</summary>
    public override CanvasType Type => CanvasType.Display;

    private static ProjectManager.ArenaModule Module => ProjectManager.I.Arena;
    private static ArenaSettings Settings => SettingHub.I.arena;
    private static bool HasTicket => CurrencyTools.IsConsumable(Settings.invitationFeeDefinition, 1);
    private static bool CanPay => Price.CanPay;

    /// <summary>The price of the next session: a ticket, or an amount of gems that rises with each session of the day.</summary>
    private static TicketPrice Price => TicketPrice.Of(1, Settings.invitationFeeDefinition, 1, Settings.alternateFeeDefinition, Settings.GetAlternateCost());

    private static bool IsDevelopment => SettingHub.Essential.App.Environment == Environments.Development;

    private bool HasParties => Array.TrueForAll(parties, static p => p.GameSlot is { HasCharacters: true });

    public void ToggleSequence(bool value)
    {
        skipSequence = value;
        Tools.Data.Save(SkipSequenceKey, value);
        SetSequence(value ? UIArenaRegistry.Mode.StartOnBegin : UIArenaRegistry.Mode.StartOnResult);
    }

    public void ToggleExpedition(bool value)
    {
        skipExpedition = value;
        Tools.Data.Save(SkipExpeditionKey, value);
    }

    public void OnSequenceClick()
    {
        if (playMode == UIArenaRegistry.Mode.StartOnResult)
        {
            sequenceToggle.IsOn = false;
            SetSequence(UIArenaRegistry.Mode.Interval);
        }
        else sequenceToggle.IsOn = playMode == UIArenaRegistry.Mode.Interval;
    }

    public void OpenRewardPopup() => SettingHub.I.UI.OpenArenaRewardPopup();

    public void OpenStorePopup() => SettingHub.I.UI.OpenArenaStorePopup();

    public void OpenRosterPopup() => SettingHub.I.UI.OpenArenaRosterPopup();

    public void OpenHistoryPopup() => UIMessageOverlay.ShowRefusal(SettingHub.I.UI.underConstructionMsgKey);

    public void OpenLeaderboardPopup() => UIArenaLeaderboardPopup.Open(new UIArenaLeaderboardRegistry(leaderboardPopup.Value!.Owner));

    /// <summary>Looks for the next rival if there is a party for each lane and the player can pay.</summary>
    public void OnEnterClick()
    {
        if (!IsActive || _isEntering || Pointer.IsFromOtherPage) return;
        if (!CanPay) UIMessageOverlay.ShowRefusal(Settings.alternateFeeDefinition.NotEnoughMessageKey);
        else if (!HasParties) UIMessageOverlay.ShowRefusal(Settings.lobbyVacantMessageKey);
        else GemQuestion.Ask(Price, FindSeason);
    }

    public void Enter() => StartRoutine(FindRival());

    protected override void ConstructPopup()
    {
        activateAction += () =>
        {
            GameSlotFactory.Instance.ArenasSetActive(true);
            IsValid = true;
        };
        Listen<GameSlotSetCharacterEvent>(OnSetCharacter);
        Listen<CharacterSpecChangedEvent>(_ => isDirty = true);
        Listen<CurrencyAmountChangedEvent>(OnAmountChanged);
        Listen<TimerDayChangedEvent>(_ => _isNewDay = true);
        launchAction += Launch;
        deactivateAction += () =>
        {
            IsValid = false;
            GameSlotFactory.Instance.ArenasSetActive(false);
        };
    }

    protected override void OnFrame()
    {
        if (isDirty) Refresh();
        if ((_isNewDay || Module.HasSeasonNews) && !_isEntering && ProjectManager.I.UI.TargetEscape == this) LookAtSeason();
    }

    /// <summary>Opens the lobby for the next season if the last one has ended while the lobby was open, or during the duels.</summary>
    private void LookAtSeason()
    {
        _isNewDay = false;
        if (!FablewickTitleDatabase.IsSeasonOver && !Module.HasSeasonNews) return;
        Dispose();
        SettingHub.I.UI.OpenArenaLobbyPopup();
    }

    private void FindSeason()
    {
        SetEntering(true);
        Module.ValidateSeason(Enter, _ =>
        {
            SetEntering(false);
            UISettings.ShowArenaTrouble();
        });
    }

    private void Launch()
    {
        Module.ToggleAlert(false);
        Module.RecalculateParties();
        skipSequence = Tools.Data.Load(SkipSequenceKey, false);
        SetSequence(skipSequence ? UIArenaRegistry.Mode.StartOnBegin : UIArenaRegistry.Mode.StartOnResult);
        sequenceToggle.SetSilently(skipSequence);
        skipExpedition = Tools.Data.Load(SkipExpeditionKey, false);
        expeditionToggle.SetSilently(skipExpedition);
        if (sequenceButton != null) sequenceButton.Owner.ActiveSelf = IsDevelopment;
        Refresh();
    }

    private void SetSequence(UIArenaRegistry.Mode mode)
    {
        playMode = mode;
        if (IsDevelopment && sequenceLabel != null)
            sequenceLabel.Text = mode switch { UIArenaRegistry.Mode.StartOnResult => "순서대로", UIArenaRegistry.Mode.Interval => "연이어서", _ => "한꺼번에" };
    }

    private void Refresh()
    {
        isDirty = false;
        battleScore.Text = $"{parties.Sum(static p => p.GameSlot?.BattleScore ?? 0):N0}";
        int cost = HasTicket ? 0 : Settings.GetAlternateCost();
        feeContextHolder.SetContext(cost == 0 ? Settings.invitationFeeDefinition : Settings.alternateFeeDefinition, Math.Max(1, cost));
        feeComparisonSetter?.SetValue(cost);
        LevelButtons.Show(playEnabledButton, playDisabledButton, HasParties && CanPay);
    }

    /// <summary>Covers the screen from the click until the rival has been found.</summary>
    private void SetEntering(bool value)
    {
        _isEntering = value;
        if (value) PingSystem.Ping(this, new UILoadActivateRequest(0));
        else PingSystem.Ping(this, new UILoadDeactivateRequest(0));
    }

    private IEnumerator<Wait?> FindRival()
    {
        // A player who didn't wait for the last session's result takes the new score along.
        yield return Wait.While(static () => Module.HasDue);
        bool isSuccess = false;
        for (int tries = 0; tries < Settings.matchmakingTrialCount && !isSuccess; tries++)
        {
            if (tries > 0) yield return Wait.Seconds(SecondsBetweenTries);
            bool isProcessed = false;
            void Finish(bool value) => (isProcessed, isSuccess) = (true, value);
            Module.DownloadMatchmakingTable(() => Module.DownloadRivalTable(Module.MatchmakingTable, () => PrepareData(Finish), _ => Finish(false)), _ => Finish(false));
            yield return Wait.Until(() => isProcessed);
        }
        SetEntering(false);
        if (!isSuccess) UIMessageOverlay.ShowRefusal(Settings.matchmakingFailedMessageKey);
    }

    private void PrepareData(Action<bool> finish)
    {
        string rival = CollectionExtensions.GetRandomKey(Module.RivalTable);
        if (!Module.MatchmakingTable.TryGetValue(rival, out var match)) finish(false);
        else EnterArena(new ArenaData(Module.SeasonScore, ArenaRivalData.CreateInstance(Module), match.Score, Module.RivalTable[rival]), finish);
    }

    /// <summary>Begins a session. The price is paid and saved before the first duel.</summary>
    private void EnterArena(ArenaData data, Action<bool> finish)
    {
        var price = Price;
        bool isPaid = new Bargain
        {
            Price = price.ToExpressions(),
            Mark = price.Gems == 0 ? null : static () => Module.AlternateCount++,
            OnSeen = Begin,
        }.Begin();
        if (!isPaid) finish(false);

        void Begin()
        {
            if (skipExpedition) Module.Play(data.playerScore, data.playerData, [.. Enumerable.Range(0, Module.Slots.Count)], data.rivalScore, data.rivalData, playMode);
            else SettingHub.I.UI.OpenArenaExpeditionPopup(data.playerScore, data.playerData, data.rivalScore, data.rivalData, playMode);
            finish(true);
            PingSystem.Ping(this, new ArenaSessionEnterEvent());
        }
    }

    private bool OnSetCharacter(GameSlotSetCharacterEvent e) => IsActive && Array.Exists(parties, p => p.GameSlot?.Id == e.GameSlotId) && (isDirty = true);

    private bool OnAmountChanged(CurrencyAmountChangedEvent e) =>
        IsActive && (e.CurrencyId == Settings.invitationFeeDefinition.Id || e.CurrencyId == Settings.alternateFeeDefinition.Id) && (isDirty = true);
}
