using Services;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

/// <summary>Sent when the game has been linked with the platform's account, or the link has ended.</summary>
public readonly record struct PlatformAccountConnectionChangedEvent;

/// <summary>Sent when the reward for linking the account has been given.</summary>
public readonly record struct PlatformAccountConnectionRewardedEvent;

// Links, unlinks and deletes the player's account.
public abstract partial class AbstractPlatformDefinition
{
    /// <summary>Text keys of the alert that the account couldn't be deleted.</summary>
    [Authored, TextKey] public string deleteAccountFailedTitleKey = "", deleteAccountFailedMessageKey = "";

    /// <summary>
    /// Links the guest's game with the platform's account. After a failure, an alert opens and the player continues as a guest.
    /// </summary>
    /// <exception cref="InvalidOperationException">The platform has no accounts.</exception>
    public void ConnectPlatformAccount(Action? successCallback, Action? errorCallback)
    {
        if (Application.IsEditor)
        {
            Log.Error("[AbstractPlatformDefinition.LoginWithPlatformAccount] platform integration disabled in editor.");
            errorCallback?.Invoke();
            return;
        }
        RequireFederation();
        Log.Info($"[{PlatformName}.{nameof(ConnectPlatformAccount)}] begin...");
        ReportLink(nameof(ConnectPlatformAccount), Requested, platform: Backend);
        var settings = SettingHub.Essential.Platform;
        LoginPlatformInternally(OnPlatformEntered, () => Alert(settings.loginFailedTitleKey, settings.loginFailedMessageKey, "PLATFORM_LOGIN_FAILURE", nameof(LoginPlatformInternally), errorCallback));

        void OnPlatformEntered() => GetPlatformAccessCode(OnCode, () => Fail("PLATFORM_ACCESS_CODE_NOT_ACCEPTABLE", nameof(GetPlatformAccessCode)));

        void OnCode(string code) => GetPlatformToken(code, OnToken, () => Fail("BACKEND_TOKEN_NOT_ACCEPTABLE", nameof(GetPlatformToken)));

        void OnToken(string token) => CheckUserInBackEnd(token, OnFree, OnTaken);

        void OnFree(string token, bool _) => ConnectWithPlatformToken(token, OnConnected, _ => Fail("BACKEND_LOGIN_WITH_TOKEN_FAILURE", nameof(ConnectWithPlatformToken)));

        void OnConnected()
        {
            ReportLink(nameof(ConnectPlatformAccount), True);
            _isConnected = true;
            LoginMethod = AccountLoginMethod.Platform;
            successCallback?.Invoke();
            PingSystem.Ping(this, new PlatformAccountConnectionChangedEvent());
        }

        // If the request itself has failed, it isn't known whether the account is taken.
        void OnTaken(BackendReturnObject reply) => Alert(reply.IsSuccess ? settings.accountAlreadyExistsTitleKey : settings.loginFailedTitleKey,
            reply.IsSuccess ? settings.accountAlreadyExistsMessageKey : settings.loginFailedMessageKey, "BACKEND_ACCOUNT_CHECK_FAILURE", nameof(CheckUserInBackEnd), Leave);

        void Fail(string reason, string method) => Alert(settings.loginFailedTitleKey, settings.loginFailedMessageKey, reason, method, Leave);

        void Leave() => LogoutPlatformAccount(null, errorCallback);

        static void Alert(string titleKey, string messageKey, string reason, string method, Action? next) =>
            SettingHub.Essential.OpenAlertPopup(Localization.Get(titleKey), $"{Localization.Get(messageKey)}\n{reason}", () =>
            {
                ReportLink(method, False, "action=abort");
                next?.Invoke();
            }, false, false);
    }

    /// <summary>
    /// Signs out of the platform's account. The server keeps the link, and the next start asks the player how to sign in.
    /// </summary>
    public void DisconnectPlatformAccount(Action? successCallback)
    {
        Report(nameof(DisconnectPlatformAccount), Requested, step: EventData.ParamValues.PlatformLogout);
        LogoutPlatformAccount(AccountLoginMethod.None, successCallback);
        PingSystem.Ping(this, new PlatformAccountConnectionChangedEvent());
    }

    /// <summary>
    /// Deletes the account on the server. Only after that has succeeded are the account's data removed from this device, so that the next
    /// start begins a new game. A failure opens an alert and changes nothing.
    /// </summary>
    public void DeleteBackEndAccount(Action? successCallback, Action<BackendReturnObject>? errorCallback)
    {
        Report(nameof(DeleteBackEndAccount), Requested, step: EventData.ParamValues.DeleteAccount);
        PingSystem.Ping(this, new UILoadActivateRequest("", 0));
        BackEndTransactionManager.Instance.IsHeld = true;
        Account.Withdraw(DeletionPendingDays).Send(reply =>
        {
            PingSystem.Ping(this, new UILoadDeactivateRequest(0));
            if (!reply.IsSuccess)
            {
                BackEndTransactionManager.Instance.IsHeld = false;
                Report(nameof(DeleteBackEndAccount), False, $"error={reply}", step: EventData.ParamValues.DeleteAccount);
                SettingHub.Essential.OpenAlertPopup(Localization.Get(deleteAccountFailedTitleKey), Localization.Get(deleteAccountFailedMessageKey), () => errorCallback?.Invoke(reply), false, false);
                return;
            }
            Report(nameof(DeleteBackEndAccount), True, step: EventData.ParamValues.DeleteAccount);
            ProjectManager.GameStageModule.ForgetDimensions();
            KeptPlaces.Forget();
            if (!logoutBeforeDeletion)
            {
                successCallback?.Invoke();
                return;
            }
            DeleteBackEndGuestInfo();
            LogoutPlatformAccount(AccountLoginMethod.None, successCallback);
        });
    }

    /// <summary>Asks the server whether the platform's account is free. An account that already has a game counts as an error.</summary>
    protected void CheckUserInBackEnd(string token, Action<string, bool> onSuccessCallback, Action<BackendReturnObject> onErrorCallback)
    {
        var federation = RequireFederation();
        ReportLink(nameof(CheckUserInBackEnd), Requested);
        Account.CheckFederation(token, federation).Send(reply =>
        {
            string place = $"[{PlatformName}.{nameof(CheckUserInBackEnd)}]";
            if (!reply.IsSuccess)
            {
                Log.Error($"{place} failed; {reply}");
                ReportLink(nameof(CheckUserInBackEnd), False, $"error={reply}");
                onErrorCallback(reply);
                return;
            }
            bool isFree = reply.StatusCode == "204";
            Log.Info($"{place} the platform account is {(isFree ? "available" : "occupied")}");
            ReportLink(nameof(CheckUserInBackEnd), True, isFree ? "context=available" : "context=occupied");
            if (isFree) onSuccessCallback(token, true);
            else onErrorCallback(reply);
        });
    }

    protected void ConnectWithPlatformToken(string token, Action successCallback, Action<BackendReturnObject> errorCallback)
    {
        var federation = RequireFederation();
        Report(nameof(ConnectWithPlatformToken), Requested);
        Account.LinkFederation(token, federation).Send(reply =>
        {
            string place = $"[{PlatformName}.{nameof(ConnectWithPlatformToken)}]";
            if (!reply.IsSuccess && ServerErrorSettings.HandleCriticalError(reply)) return;
            _isAuthenticated = reply.IsSuccess;
            LoginMethod = reply.IsSuccess ? AccountLoginMethod.Platform : AccountLoginMethod.Guest;
            if (reply.IsSuccess)
            {
                Log.Info($"{place} success");
                Report(nameof(ConnectWithPlatformToken), True);
                successCallback();
                return;
            }
            Log.Warning($"{place} failed; {reply.ErrorCode} {reply.Message}");
            Report(nameof(ConnectWithPlatformToken), False, $"error={reply}");
            errorCallback(reply);
        });
    }

    private static void ReportLink(string method, string result, string? message = null, string? platform = null) => Report(method, result, message, platform, EventData.ParamValues.Integration);

    private FederationType RequireFederation() => FederationType ?? throw new InvalidOperationException("FederationType required.");
}
