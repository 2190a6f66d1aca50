/*
 * Turns the remembered login method into a session with the backend. Authenticate chooses between
 * the stored token, which falls back to a guest sign-in, and the platform's chain of login, access
 * code, token and backend sign-in, where each step starts in the callback of the one before. Both
 * paths succeed through Enter, which sets the shared static flags, stores the method and then
 * tells listeners. Retries mostly go through Authenticate again, so what a failure path leaves in
 * LoginMethod decides what the player sees next.
 */
using Services;

namespace Stellan.Beta;

// The three ways to sign in. After a failure, the player can try again or quit the game.
public abstract partial class AbstractPlatformDefinition
{
    /// <summary>
    /// Reported as the platform for steps with the stored token or a guest. Passing null instead
    /// makes Report name the active store.
    /// </summary>
    private const string Backend = "Backend";
    private const string Requested = EventData.ParamValues.Requested, True = EventData.ParamValues.True, False = EventData.ParamValues.False;

    private static IBackendAccount Account => GameServices.Backend.Account;

    /// <summary>Signs in like the last time, or asks the player if there was none.</summary>
    public void Authenticate()
    {
        if (IsAuthenticated) return;
        // Without platform accounts there is nothing to choose, so the stored method is ignored.
        // Otherwise Guest leads to the token, Platform to the platform's account, and None to the
        // popup.
        if (FederationType == null || LoginMethod == AccountLoginMethod.Guest) LoginWithLocalToken();
        else if (LoginMethod == AccountLoginMethod.Platform) LoginWithPlatformAccount();
        else OpenLoginPopup();
    }

    /// <summary>
    /// A guest who has played here before gets the same account back, because the stored token is
    /// tried before a guest sign-in.
    /// </summary>
    public void LoginWithBackEndGuestAccount() => LoginWithLocalToken();

    /// <exception cref="InvalidOperationException">The platform has no accounts.</exception>
    public void LoginWithPlatformAccount()
    {
        if (Application.IsEditor)
        {
            Log.Error("[AbstractPlatformDefinition.LoginWithPlatformAccount] platform login disabled in editor.");
            return;
        }
        // Authenticate doesn't come here without a federation, but other callers can. The value is
        // kept for the whole chain of callbacks.
        if (FederationType is not { } federation) throw new InvalidOperationException("FederationType required.");
        LoginPlatformInternally(OnPlatformEntered, () =>
        {
            SayFailedLogin();
            Report(nameof(LoginPlatformInternally), False, "action=retry");
            // Must precede Authenticate: with Platform still stored, the login that has just
            // failed would start again at once instead of the popup.
            LoginMethod = AccountLoginMethod.None;
            Authenticate();
        });

        void OnPlatformEntered() => GetPlatformAccessCode(OnCode, () => AlertFailedLogin("PLATFORM_ACCESS_CODE_NOT_ACCEPTABLE", nameof(GetPlatformAccessCode)));

        void OnCode(string code) => GetPlatformToken(code, token => LoginWithPlatformToken(token, federation), () =>
        {
            SayFailedLogin();
            Report(nameof(GetPlatformToken), False, "action=retry");
            // The platform login has already succeeded at this point, so it is undone before the
            // next attempt.
            LogoutPlatformAccount(null, Authenticate);
        });
    }

    /// <summary>Signs out of the platform's account. The player stays signed in to the backend.</summary>
    public void LogoutPlatformAccount(AccountLoginMethod? desiredLoginMethod, Action? callback) => LogoutPlatformInternally(() =>
    {
        Report(nameof(LogoutPlatformAccount), True, step: EventData.ParamValues.PlatformLogout);
        _isConnected = false;
        // Null keeps the stored method, whereas None erases the choice. This has to happen before
        // the callback, which is often Authenticate and reads the method.
        if (desiredLoginMethod is { } method) LoginMethod = method;
        callback?.Invoke();
        PingSystem.Ping(this, new PlatformLogoutEvent());
    });

    /// <summary>Removes the guest account from this device. It still exists on the server.</summary>
    public void DeleteBackEndGuestInfo()
    {
        // The flags and LoginMethod stay as they are, so callers reset them: OfferNewGuest with
        // Forget, DeleteBackEndAccount with a logout to None.
        Account.DeleteGuestInfo();
        Log.Info($"[{PlatformName}.{nameof(DeleteBackEndGuestInfo)}] guest information deleted");
        App.Instance.AnalyticsEventLogger?.SendEventV2(EventData.EventNames.AuthenticateServer,
            [new(EventData.ParamNames.Step, EventData.ParamValues.ResetToken), new(EventData.ParamNames.Result, True)]);
    }

    private void LoginWithLocalToken()
    {
        Begin(nameof(LoginWithLocalToken), Backend);
        Account.SignInWithStoredToken().Send(reply =>
        {
            if (reply.IsSuccess)
            {
                FinishAsGuest(nameof(LoginWithLocalToken));
                return;
            }
            // True means that the error has been dealt with there. Going on would sign in a guest
            // on top of it.
            if (ServerErrorSettings.HandleCriticalError(reply)) return;
            Log.Info($"[{PlatformName}.{nameof(LoginWithLocalToken)}] failed;{reply}");
            Report(nameof(LoginWithLocalToken), False, $"error={reply}", Backend);
            LoginAsBackEndGuest();
        });
    }

    private void LoginAsBackEndGuest()
    {
        Begin(nameof(LoginAsBackEndGuest), Backend);
        Account.SignInAsGuest().Send(reply =>
        {
            // A missing id and a pending deletion are checked before HandleCriticalError, because
            // a new guest account can resolve them.
            if (reply.IsSuccess) FinishAsGuest(nameof(LoginAsBackEndGuest));
            else if (reply.IsMissingCustomIdError() || reply.IsPendingDeletionError()) OfferNewGuest(reply);
            else if (!ServerErrorSettings.HandleCriticalError(reply)) OfferAnotherTry(reply);
        });
    }

    private void OfferNewGuest(BackendReturnObject reply) => SettingHub.Essential.ServerError.onMissingCustomId.OpenConfirm(reply, null, () =>
    {
        PlatformSettings.Active.DeleteBackEndGuestInfo();
        // With the method back at None, Authenticate opens the popup if the platform has accounts,
        // and otherwise signs in with the token or as a guest.
        Forget();
        Authenticate();
    }, App.Instance.Quit, "Answer.StartAnew", "Answer.Quit");

    private void OfferAnotherTry(BackendReturnObject reply)
    {
        Log.Error($"[{PlatformName}.{nameof(LoginAsBackEndGuest)}] failed;\n{reply}");
        Report(nameof(LoginAsBackEndGuest), False, $"error={reply}", Backend);
        // Done before the question opens, so that quitting also leaves None stored.
        Forget();
        SettingHub.Essential.ServerError.OpenConfirm(reply, () =>
        {
            Report(nameof(LoginAsBackEndGuest), False, "action=retry");
            // Skips Authenticate, which would open the popup now that the method is None.
            LoginWithLocalToken();
        }, () =>
        {
            Report(nameof(LoginAsBackEndGuest), False, "action=abort");
            App.Instance.Quit();
        }, "Answer.Quit");
    }

    private void LoginWithPlatformToken(string token, FederationType federation)
    {
        Begin(nameof(LoginWithPlatformToken), null);
        Account.SignInWithFederation(token, federation).Send(reply =>
        {
            if (reply.IsSuccess)
            {
                Log.Info($"[{PlatformName}.{nameof(LoginWithPlatformToken)}] success");
                Report(nameof(LoginWithPlatformToken), True);
                // The second report closes the whole platform sign-in, the first only its last
                // step.
                Report(nameof(LoginWithPlatformAccount), True);
                Enter(AccountLoginMethod.Platform);
                return;
            }
            // Returns before the reset below, so the stored method survives a critical error.
            if (ServerErrorSettings.HandleCriticalError(reply)) return;
            Log.Warning($"[{PlatformName}.{nameof(LoginWithPlatformToken)}] failed; {reply.ErrorCode} {reply.Message}");
            Report(nameof(LoginWithPlatformToken), False, $"error={reply}");
            _isAuthenticated = false;
            // The alert's logout passes null and keeps this None, so confirming leads to the
            // popup.
            LoginMethod = AccountLoginMethod.None;
            AlertFailedLogin("BACKEND_LOGIN_WITH_TOKEN_FAILURE", nameof(LoginWithPlatformToken));
        });
    }

    /// <summary>
    /// Signs out and tries again only once the player has confirmed. After a refused access code
    /// the stored method is unchanged, so a stored Platform repeats the platform login.
    /// </summary>
    private void AlertFailedLogin(string reason, string method) => OpenFailedAlert(reason, () =>
    {
        Report(method, False, "action=retry");
        LogoutPlatformAccount(null, Authenticate);
    });

    /// <summary>
    /// Shows a message that the sign-in has failed. Used where only the choice of a way to sign in follows, which doesn't explain the
    /// failure.
    /// </summary>
    private static void SayFailedLogin() => UIMessageOverlay.ShowRefusal(SettingHub.Essential.Platform.loginFailedMessageKey);

    /// <summary>
    /// The reason is a fixed code, shown untranslated on its own line below the message.
    /// InitializePlatform also uses this alert, with itself as the action to repeat.
    /// </summary>
    private static void OpenFailedAlert(string reason, Action onConfirm)
    {
        var settings = SettingHub.Essential.Platform;
        SettingHub.Essential.OpenAlertPopup(Localization.Get(settings.loginFailedTitleKey), $"{Localization.Get(settings.loginFailedMessageKey)}\n{reason}", onConfirm, false, false);
    }

    private void Begin(string method, string? platform)
    {
        Log.Info($"[{PlatformName}.{method}] begin...");
        Report(method, Requested, platform: platform);
    }

    private void FinishAsGuest(string method)
    {
        Log.Info($"[{PlatformName}.{method}] success");
        Report(method, True, platform: Backend);
        Enter(AccountLoginMethod.Guest);
    }

    /// <summary>
    /// Guest gives the flags (true, false), Platform (true, true). Flags and method are set before
    /// the event, so that its listeners already see the new state.
    /// </summary>
    private void Enter(AccountLoginMethod method)
    {
        (_isAuthenticated, _isConnected) = (true, method == AccountLoginMethod.Platform);
        LoginMethod = method;
        PingSystem.Ping(this, new BackEndAccountLoginEvent(LoginMethod));
    }

    /// <summary>
    /// Clearing the first flag matters for retries, as Authenticate returns at once while it is
    /// set. No event is sent.
    /// </summary>
    private void Forget()
    {
        (_isAuthenticated, _isConnected) = (false, false);
        LoginMethod = AccountLoginMethod.None;
    }
}
