namespace Stellan.Beta;

// Screens of expeditions, on which a group of heroes goes from room to room.
public sealed partial class UISettings
{
    /// <summary>Where expeditions begin.</summary>
    [Authored] public Lazy<UIRoguelikeLobbyDisplay?>? roguelikeLobbyDisplay;

    /// <summary>Lets the player choose the heroes for the next run.</summary>
    [Authored] public Lazy<UIRoguelikeBenchDisplay?>? roguelikeBenchDisplay;

    /// <summary>Lists the rewards for the floors.</summary>
    [Authored] public Lazy<UIRoguelikeRewardPopup?>? roguelikeRewardPopup;

    /// <summary>Covers the screen while a room is entered or left.</summary>
    [Authored] public Lazy<UIRoguelikeCurtainDisplay?>? roguelikeCurtainDisplay;

    /// <summary>Covers the screen with a short text while a run begins or ends.</summary>
    [Authored] public Lazy<UIRoguelikeOverlayDisplay?>? roguelikeOverlayDisplay;

    /// <summary>Shown between two rooms.</summary>
    [Authored] public Lazy<UIRoguelikeStationPopup?>? roguelikeStationPopup;

    /// <summary>Lists all heroes of a run.</summary>
    [Authored] public Lazy<UIRoguelikeRosterDisplay?>? roguelikeRosterDisplay;

    /// <summary>A room with foes.</summary>
    [Authored] public Lazy<UIRoguelikeBattlePopup?>? roguelikeBattlePopup;

    /// <summary>The rest by the fire, and the bell that wakes the fallen.</summary>
    [Authored] public Lazy<UIRoguelikeRestPopup?>? roguelikeRecoveryPopup, roguelikeRevivalPopup;

    /// <summary>Show what a run has brought, after a good end and after a bad one.</summary>
    [Authored] public Lazy<UIRoguelikeResultPopup?>? roguelikeResultVictoryPopup, roguelikeResultDefeatPopup;

    /// <summary>A question that can be answered only by its buttons.</summary>
    [Authored] public Lazy<UIConfirmPopup?>? roguelikeUploadConfirmPopup;

    /// <summary>Opens the screen as soon as the run that the server keeps has been loaded, or it is known that there is none.</summary>
    public void OpenRoguelikeLobbyDisplay()
    {
        PingSystem.Ping(null, new UILoadActivateRequest(0));
        ProjectManager.I.Roguelike.DownloadSaveData(_ => Open(), reply =>
        {
            if (reply?.StatusCode == "404")
            {
                Open();
                return;
            }
            PingSystem.Ping(null, new UILoadDeactivateRequest(0));
            UIMessageOverlay.ShowRefusal(SettingHub.I.roguelike.connectErrorMessageKey);
        });

        void Open()
        {
            PingSystem.Ping(null, new UILoadDeactivateRequest(0));
            UIRoguelikeLobbyDisplay.Open(new UIRoguelikeLobbyRegistry(Template(roguelikeLobbyDisplay)));
        }
    }

    public void OpenRoguelikeBenchDisplay() => UIRoguelikeBenchDisplay.Open(new UIRoguelikeBenchRegistry(Template(roguelikeBenchDisplay)));

    public void OpenRoguelikeRewardPopup() => UIRoguelikeRewardPopup.Open(new UIRoguelikeRewardRegistry(Template(roguelikeRewardPopup)));

    public void OpenRoguelikeCurtainDisplay(bool isOpening, Action? onCovered) =>
        UIRoguelikeCurtainDisplay.Open(new UIRoguelikeCurtainRegistry(Template(roguelikeCurtainDisplay), isOpening, onCovered));

    public void OpenRoguelikeOverlayDisplay(RoguelikeRoomType type, Action? onCovered) =>
        UIRoguelikeOverlayDisplay.Open(new UIRoguelikeOverlayRegistry(Template(roguelikeOverlayDisplay), type, onCovered));

    public void OpenRoguelikeStationPopup() => UIRoguelikeStationPopup.Open(new UIRoguelikeStationRegistry(Template(roguelikeStationPopup)));

    public void OpenRoguelikeRosterDisplay() => UIRoguelikeRosterDisplay.Open(new UIRoguelikeRosterRegistry(Template(roguelikeRosterDisplay)));

    /// <summary>Lets the player choose a hero for a place of the party. The callback gets null if the place is to be freed.</summary>
    public void OpenRoguelikeRosterDisplay(Action<RoguelikeCharacterSaveData?> callback, RoguelikeCharacterSaveData? occupant) =>
        UIRoguelikeRosterDisplay.Open(new UIRoguelikeRosterRegistry(Template(roguelikeRosterDisplay), callback, occupant));

    public void OpenRoguelikeBattlePopup(RoguelikeRoomSaveData room) => UIRoguelikeBattlePopup.Open(new UIRoguelikeBattleRegistry(Template(roguelikeBattlePopup), room));

    public void OpenRoguelikeRecoveryPopup(RoguelikeRoomSaveData room) => UIRoguelikeRestPopup.Open(new UIRoguelikeRestRegistry(Template(roguelikeRecoveryPopup), room));

    public void OpenRoguelikeRevivalPopup(RoguelikeRoomSaveData room) => UIRoguelikeRestPopup.Open(new UIRoguelikeRestRegistry(Template(roguelikeRevivalPopup), room));

    public void OpenRoguelikeResultVictoryPopup(IReadOnlyList<CurrencyExpression> rewards) =>
        UIRoguelikeResultPopup.Open(new UIRoguelikeResultRegistry(Template(roguelikeResultVictoryPopup), rewards));

    public void OpenRoguelikeResultDefeatPopup(IReadOnlyList<CurrencyExpression> rewards) =>
        UIRoguelikeResultPopup.Open(new UIRoguelikeResultRegistry(Template(roguelikeResultDefeatPopup), rewards));

    /// <summary>Asks whether to repeat the run's upload. Only the buttons answer this question, because the back key would quit the game.</summary>
    public void OpenRoguelikeUploadConfirmPopup(string title, string message, Action onConfirm, Action onCancel) =>
        UIConfirmPopup.Open(new UIConfirmPopupRegistry(Template(roguelikeUploadConfirmPopup), title, message, onConfirm, onCancel, false) { ConfirmKey = "Answer.TryAgain", CancelKey = "Answer.Quit" });

    /// <summary>Asks whether to continue an interrupted run or to end it. Closing the question does neither.</summary>
    public void OpenRoguelikeRestartConfirmPopup(string title, string message, Action onRestart, Action onAbandon, Action onLater) =>
        UIConfirmPopup.Open(new UIConfirmPopupRegistry(confirmPopup.Owner, title, message, onRestart, onAbandon, false)
        {
            ConfirmKey = "Answer.GoOn", CancelKey = "Answer.EndIt", ExitCallback = onLater,
        });
}
