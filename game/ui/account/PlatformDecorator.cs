namespace Stellan.Beta;

/// <summary>Shows how the player is signed in, and offers what can be done about it.</summary>
public sealed class PlatformDecorator : Component, IPingSender, IPingReceiver
{
    /// <summary>Raised when the account has been linked.</summary>
    [Authored] public BindableEvent onConnectionSuccessEvent { get; } = new();

    /// <summary>Raised when the account couldn't be linked.</summary>
    [Authored] public BindableEvent onConnectionErrorEvent { get; } = new();

    /// <summary>Raised when the gift for linking has been given.</summary>
    [Authored] public BindableEvent onRewardedEvent { get; } = new();

    /// <summary>Raised with the platform's icon.</summary>
    [Authored] public BindableEvent<Sprite?> iconSetter { get; } = new();

    /// <summary>Raised with the offer to sign in.</summary>
    [Authored] public BindableEvent<string> loginMessageSetter { get; } = new();

    /// <summary>Raised with the text for a player who is signed in.</summary>
    [Authored] public BindableEvent<string> loggedInMessageSetter { get; } = new();

    /// <summary>Raised with whether the player is signed in.</summary>
    [Authored] public BindableEvent<bool> isLoggedInSetter { get; } = new();

    /// <summary>Raised with whether the player isn't signed in.</summary>
    [Authored] public BindableEvent<bool> isNotLoggedInSetter { get; } = new();

    /// <summary>Raised with whether the game's account is linked with the platform's.</summary>
    [Authored] public BindableEvent<bool> isConnectedSetter { get; } = new();

    /// <summary>Raised with whether the game's account isn't linked with the platform's.</summary>
    [Authored] public BindableEvent<bool> isNotConnectedSetter { get; } = new();

    /// <summary>Raised with the gift for linking.</summary>
    [Authored] public BindableEvent<IReadOnlyList<RewardDefinition>> integrationRewardsSetter { get; } = new();

    /// <summary>Raised with whether this gift has been given.</summary>
    [Authored] public BindableEvent<bool> isRewardedSetter { get; } = new();

    /// <summary>Raised with whether this gift hasn't been given yet.</summary>
    [Authored] public BindableEvent<bool> isNotRewardedSetter { get; } = new();

    private static ProjectManager.PlatformModule Module => ProjectManager.I.Platform;

    private static PlatformSettings Settings => SettingHub.I.Platform;

    private static AbstractPlatformDefinition Platform => PlatformSettings.Active;

    public void Refresh()
    {
        UpdatePlatformInfo();
        UpdateConnectivity();
        UpdateIntegrationRewards();
    }

    /// <summary>Signs the player in as a guest, after a warning.</summary>
    public void LoginAsGuest() => SettingHub.I.UI.OpenConfirmPopup(Localization.Get(Settings.guestLoginWarningTitleKey), Localization.Get(Settings.guestLoginWarningMessageKey),
        Platform.LoginWithBackEndGuestAccount, Platform.OpenLoginPopup, false, "Answer.AsGuest");

    public void LoginToPlatform() => Platform.LoginWithPlatformAccount();

    public void ConnectToPlatform()
    {
        ShowLoading();
        Platform.ConnectPlatformAccount(() =>
        {
            HideLoading();
            onConnectionSuccessEvent.Invoke();
        }, () =>
        {
            HideLoading();
            onConnectionErrorEvent.Invoke();
        });
    }

    public void DisconnectFromPlatform()
    {
        ShowLoading();
        Platform.DisconnectPlatformAccount(() =>
        {
            HideLoading();
            Refresh();
        });
    }

    /// <summary>
    /// Deletes the account and ends the game, after two questions. The second one opens only when the first one has closed.
    /// </summary>
    public void DeleteAccount() => Ask(Platform.deleteAccountWarningTitleKey, Platform.deleteAccountWarningMessageKey, () =>
    {
        ShowLoading();
        ProjectManager.I.StartRoutine(AskAgain());
    });

    public void ReceiveRewards()
    {
        if (Module.IsIntegrationRewarded) return;
        Module.ReceiveIntegrationReward();
        PingSystem.Ping(this, new PlatformAccountConnectionRewardedEvent());
        onRewardedEvent.Invoke();
    }

    protected override void OnEnable()
    {
        Refresh();
        this.Listen<LanguageChanged>(_ => RefreshAll());
        this.Listen<BackEndAccountLoginEvent>(_ => RefreshAll());
        this.Listen<PlatformLogoutEvent>(_ => RefreshAll());
        this.Listen<PlatformAccountConnectionChangedEvent>(_ => RefreshAll());
        this.Listen<PlatformAccountConnectionRewardedEvent>(_ => RefreshAll());
    }

    private static void Ask(string titleKey, string messageKey, Action onConfirm) =>
        SettingHub.I.UI.OpenConfirmPopup(Localization.Get(titleKey), Localization.Get(messageKey), onConfirm, null, false, "Account.Delete");

    private IEnumerator<Wait?> AskAgain()
    {
        while (UIConfirmPopup.IsLive) yield return null;
        Ask(Platform.deleteAccountWarningTitleKey2, Platform.deleteAccountWarningMessageKey2, static () => Platform.DeleteBackEndAccount(App.Instance.Quit, null));
        HideLoading();
    }

    private void UpdatePlatformInfo()
    {
        iconSetter.Invoke(Platform.Icon);
        loginMessageSetter.Invoke(Localization.Get(Platform.LogInMessageKey));
        loggedInMessageSetter.Invoke(Localization.Get(Platform.LoggedInMessageKey));
    }

    private void UpdateConnectivity()
    {
        isLoggedInSetter.Invoke(Platform.IsAuthenticated);
        isNotLoggedInSetter.Invoke(!Platform.IsAuthenticated);
        isConnectedSetter.Invoke(Platform.IsConnected);
        isNotConnectedSetter.Invoke(!Platform.IsConnected);
    }

    private void UpdateIntegrationRewards()
    {
        integrationRewardsSetter.Invoke(Settings.IntegrationRewards);
        isRewardedSetter.Invoke(Module.IsIntegrationRewarded);
        isNotRewardedSetter.Invoke(!Module.IsIntegrationRewarded);
    }

    private void ShowLoading() => PingSystem.Ping(this, new UILoadActivateRequest("", 0));

    private void HideLoading() => PingSystem.Ping(this, new UILoadDeactivateRequest(0));

    private bool RefreshAll()
    {
        Refresh();
        return true;
    }
}
