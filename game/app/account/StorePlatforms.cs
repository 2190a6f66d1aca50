/*
 * Connects each store to account sign-in and to the night push setting. The Android stores log in
 * through the platform's sign-in service, read an access code from it and have the backend
 * exchange that code for a token; each step passes its result to a callback. The other stores
 * report success where there is nothing to do and throw in the account steps. The sealed classes
 * at the end add only a name and a store kind to their base.
 */
using Services;

namespace Stellan.Beta;

/// <summary>Stores whose platform has its own accounts.</summary>
public abstract class AbstractPlatformDefinitionAndroidBase : AbstractPlatformDefinition
{
    private const string Requested = EventData.ParamValues.Requested, True = EventData.ParamValues.True, False = EventData.ParamValues.False;

    /// <summary>
    /// The enum needs its namespace here, because the bare name would mean this nullable property.
    /// </summary>
    public override FederationType? FederationType => Services.FederationType.GamesServices;

    private static IPlatformSignIn Service => GameServices.Current.PlatformSignIn;

    /// <summary>
    /// Outside the editor the stored setting changes only after the backend has accepted the value,
    /// so a failed request leaves the old one. The editor sends nothing, stores nothing and reports
    /// success.
    /// </summary>
    public override void SetNightPushAgree(bool value, Action? successCallback, Action<BackendReturnObject>? errorCallback)
    {
        if (Application.IsEditor)
        {
            successCallback?.Invoke();
            return;
        }
        PingSystem.Ping(this, new UILoadActivateRequest("", 0));
        GameServices.Backend.Account.SetNightPush(value).Send(reply =>
        {
            // Stored before the success callback runs, so that the callback already reads the new
            // value.
            if (reply.IsSuccess) PlatformSettings.Active.NightPushAgreed = value;
            // Closes the layer on success and failure alike, before either callback takes over.
            PingSystem.Ping(this, new UILoadDeactivateRequest(0));
            if (reply.IsSuccess) successCallback?.Invoke();
            else errorCallback?.Invoke(reply);
        });
    }

    protected override void InitializePlatformInternally(Action<bool> callback) => Service.InitializePlatform(callback);

    /// <summary>
    /// Both paths end in OnAnswer, which calls exactly one callback each time it runs. A player who
    /// is already signed in gets the success at once, without a request being reported.
    /// </summary>
    protected override void LoginPlatformInternally(Action successCallback, Action errorCallback)
    {
        if (Service.IsSignedIn)
        {
            OnAnswer(true);
            return;
        }
        Report(nameof(LoginPlatformInternally), Requested);
        Service.SignIn(OnAnswer);

        // Logs and reports before calling back, so the outcome is recorded ahead of whatever the
        // callback starts.
        void OnAnswer(bool isSignedIn)
        {
            LogMessage(isSignedIn ? LogType.Log : LogType.Error, $"[{PlatformName}.{nameof(LoginPlatformInternally)}] {(isSignedIn ? "success" : "failed")}");
            Report(nameof(LoginPlatformInternally), isSignedIn ? True : False);
            (isSignedIn ? successCallback : errorCallback)();
        }
    }

    /// <summary>
    /// Sign-out passes back no result here, so the callback follows directly and has no way to
    /// learn of a failure.
    /// </summary>
    protected override void LogoutPlatformInternally(Action callback)
    {
        Service.SignOut();
        callback();
    }

    /// <summary>
    /// Reads the code straight from the sign-in service, so one of the callbacks runs before this
    /// method returns. An empty code counts as failure.
    /// </summary>
    protected override void GetPlatformAccessCode(Action<string> successCallback, Action errorCallback)
    {
        Report(nameof(GetPlatformAccessCode), Requested);
        string code = Service.ServerAuthCode;
        if (code.Length == 0)
        {
            Log.Error($"[{PlatformName}.{nameof(GetPlatformAccessCode)}] code is empty");
            Report(nameof(GetPlatformAccessCode), False);
            errorCallback();
            return;
        }
        Log.Info($"[{PlatformName}.{nameof(GetPlatformAccessCode)}] success");
        Report(nameof(GetPlatformAccessCode), True);
        successCallback(code);
    }

    /// <summary>
    /// Calls back only when the backend replies. On failure the report also carries the code, so an
    /// error code of 401 is sent as "error=401".
    /// </summary>
    protected override void GetPlatformToken(string platformAccessCode, Action<string> onSuccessCallback, Action onErrorCallback)
    {
        Report(nameof(GetPlatformToken), Requested);
        GameServices.Backend.Account.ExchangePlatformCode(platformAccessCode).Send(reply =>
        {
            if (!reply.IsSuccess)
            {
                Log.Error($"[{PlatformName}.{nameof(GetPlatformToken)}] failed; {reply.ErrorCode} {reply.Message}");
                Report(nameof(GetPlatformToken), False, $"error={reply.ErrorCode}");
                onErrorCallback();
                return;
            }
            Log.Info($"[{PlatformName}.{nameof(GetPlatformToken)}] success");
            Report(nameof(GetPlatformToken), True);
            onSuccessCallback(reply.GetText("access_token"));
        });
    }
}

/// <summary>Stores without accounts, whose players sign in only to the backend.</summary>
public abstract class AbstractPlatformDefinitionWithoutAccounts : AbstractPlatformDefinition
{
    public override FederationType? FederationType => null;

    /// <summary>
    /// Drops the value and reports success at once; the error callback is never used.
    /// </summary>
    public override void SetNightPushAgree(bool value, Action? successCallback, Action<BackendReturnObject>? errorCallback) => successCallback?.Invoke();

    protected override void InitializePlatformInternally(Action<bool> callback) => callback(true);

    /// <summary>
    /// This and the three account steps below throw instead of calling the error callback, so a
    /// caller must not start them for these stores.
    /// </summary>
    protected override void LoginPlatformInternally(Action successCallback, Action errorCallback) => throw new NotImplementedException();

    protected override void LogoutPlatformInternally(Action callback) => throw new NotImplementedException();

    protected override void GetPlatformAccessCode(Action<string> successCallback, Action errorCallback) => throw new NotImplementedException();

    protected override void GetPlatformToken(string platformAccessCode, Action<string> onSuccessCallback, Action onErrorCallback) => throw new NotImplementedException();
}

/// <summary>
/// Leaves both the name and the store kind to its subclasses, whereas the standalone base already
/// settles the store kind as null.
/// </summary>
public abstract class AbstractPlatformDefinitionIosBase : AbstractPlatformDefinitionWithoutAccounts;

public abstract class AbstractPlatformDefinitionStandaloneBase : AbstractPlatformDefinitionWithoutAccounts
{
    public override BackendStoreKind? BackEndVersionInfo => null;
}

public sealed class GooglePlayStorePlatformDefinition : AbstractPlatformDefinitionAndroidBase
{
    /// <summary>
    /// The Android base puts this name into its log lines, for example
    /// "[PlayGamesPlatform.GetPlatformToken] success".
    /// </summary>
    public override string PlatformName => "PlayGamesPlatform";
    public override BackendStoreKind? BackEndVersionInfo => BackendStoreKind.PlayStore;
}

public sealed class OneStorePlatformDefinition : AbstractPlatformDefinitionAndroidBase
{
    public override string PlatformName => "OneStore";
    public override BackendStoreKind? BackEndVersionInfo => BackendStoreKind.OneStore;
}

public sealed class AppleAppStorePlatformDefinition : AbstractPlatformDefinitionIosBase
{
    public override string PlatformName => "AppStorePlatform";
    public override BackendStoreKind? BackEndVersionInfo => BackendStoreKind.AppStore;
}

public sealed class StandalonePlatformDefinition : AbstractPlatformDefinitionStandaloneBase
{
    public override string PlatformName => "Standalone";
}
