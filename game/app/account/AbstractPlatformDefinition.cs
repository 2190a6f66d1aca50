using Services;

namespace Stellan.Beta;

/// <summary>How the player signed in last.</summary>
public enum AccountLoginMethod
{
    None = 0,
    Guest = 1,
    Platform = 2,
}

/// <summary>The player is signed in.</summary>
public readonly record struct BackEndAccountLoginEvent(AccountLoginMethod LoginMethod);

/// <summary>The platform's account was left.</summary>
public readonly record struct PlatformLogoutEvent;

/// <summary>
/// Signs the players of one store in: with the token of the last time, as a guest, or with the platform's account. All
/// operations return at once; the outcome shows in the three flags.
/// </summary>
public abstract partial class AbstractPlatformDefinition : IPingSender
{
    private const string LoginMethodKey = "LoginMethod";
    private const string NightPushAgreedKey = "NightPushAgreed";

    /// <summary>Stands beside the platform's name; no picture when left out.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Text keys of the offer to sign in, and of the answer that one has.</summary>
    [Authored, TextKey] public string logInMessageKey = "", loggedInMessageKey = "";

    /// <summary>Deleting the account first leaves the platform, or forgets the guest.</summary>
    [Authored] public bool logoutBeforeDeletion;

    /// <summary>Hours until a deleted account is gone, with its name and its places in rankings. Nobody can bring it back in the meantime.</summary>
    [Authored] public int _deletionPendingDays;

    /// <summary>Text keys of the two warnings before an account is deleted.</summary>
    [Authored, TextKey] public string deleteAccountWarningTitleKey = "", deleteAccountWarningMessageKey = "", deleteAccountWarningTitleKey2 = "", deleteAccountWarningMessageKey2 = "";

    /// <summary>The store's page of the game, and the one for reviews; without it nobody is asked for one.</summary>
    [Authored] public string storeUrl = "", reviewUrl = "";

    /// <summary>The platform sends the player messages while he doesn't play. Only then is he asked whether they may also come at night.</summary>
    [Authored] public bool sendsMessages;

    // Of this run. Only one definition is in use, and authored records must not change in play.
    private static bool _isInitialized, _isAuthenticated, _isConnected;

    static AbstractPlatformDefinition() => World.Resetting += static () => (_isInitialized, _isAuthenticated, _isConnected) = (false, false, false);

    public Sprite? Icon => icon;
    public string LogInMessageKey => logInMessageKey;
    public string LoggedInMessageKey => loggedInMessageKey;
    public bool LogoutBeforeDeletion => logoutBeforeDeletion;
    public int DeletionPendingDays => _deletionPendingDays;
    public string StoreUrl => storeUrl;
    public string ReviewUrl => reviewUrl;
    public bool SendsMessages => sendsMessages;

    /// <summary>The platform's sign-in service is ready.</summary>
    public bool IsInitialized => _isInitialized;

    /// <summary>The backend accepted a sign-in.</summary>
    public bool IsAuthenticated => _isAuthenticated;

    /// <summary>It goes through the platform's account.</summary>
    public bool IsConnected => _isConnected;

    /// <summary>Survives restarts; what can't be read counts as none.</summary>
    public AccountLoginMethod LoginMethod
    {
        get => Tools.PlayerPref.LoadEnum(LoginMethodKey, AccountLoginMethod.None);
        private set => Tools.PlayerPref.SaveEnum(LoginMethodKey, value);
    }

    /// <summary>Messages may also come at night.</summary>
    public bool NightPushAgreed
    {
        get => Preferences.Has(NightPushAgreedKey);
        set
        {
            if (value) Preferences.SetInt(NightPushAgreedKey, 0);
            else Preferences.Delete(NightPushAgreedKey);
        }
    }

    public abstract string PlatformName { get; }

    /// <summary>The store by which the server knows versions; null where it knows none.</summary>
    public abstract BackendStoreKind? BackEndVersionInfo { get; }

    /// <summary>Null where the platform has no accounts.</summary>
    public abstract FederationType? FederationType { get; }

    public static AbstractPlatformDefinition GetActivePlatform(IPlatformSettings settings) =>
        SettingHub.Essential.App.AndroidSubPlatformName == AppSettings.AndroidSubPlatformNames.OneStore ? settings.OneStorePlatform : settings.GooglePlayStorePlatform;

    /// <summary>Writes a line of the kind that a caller chose.</summary>
    public static void LogMessage(LogType type, string message)
    {
        switch (type)
        {
            case LogType.Error: Log.Error(message); break;
            case LogType.Warning: Log.Warning(message); break;
            case LogType.Log: Log.Info(message); break;
            case LogType.Exception: throw new InvalidOperationException(message);
        }
    }

    /// <summary>A platform that can't be reached is tried again when the player says so.</summary>
    public void InitializePlatform() => InitializePlatformInternally(isDone =>
    {
        _isInitialized = isDone;
        if (!isDone) OpenFailedAlert("PLATFORM_NOT_AVAILABLE", InitializePlatform);
    });

    public void OpenLoginPopup() => SettingHub.Essential.OpenLoginPopup();

    public void OpenStorePage() => Application.OpenLink(storeUrl);

    public void OpenReviewPage() => Application.OpenLink(reviewUrl);

    /// <summary>The server may send messages at night.</summary>
    public abstract void SetNightPushAgree(bool value, Action? successCallback, Action<BackendReturnObject>? errorCallback);

    protected abstract void InitializePlatformInternally(Action<bool> callback);

    protected abstract void LoginPlatformInternally(Action successCallback, Action errorCallback);

    protected abstract void LogoutPlatformInternally(Action callback);

    protected abstract void GetPlatformAccessCode(Action<string> successCallback, Action errorCallback);

    protected abstract void GetPlatformToken(string platformAccessCode, Action<string> onSuccessCallback, Action onErrorCallback);

    /// <summary>Tells analytics how one step of the sign-in went. The platform is the store's own unless another is named.</summary>
    protected static void Report(string method, string result, string? message = null, string? platform = null, string step = EventData.ParamValues.Authenticate)
    {
        List<EventData> data =
        [
            new(EventData.ParamNames.Platform, platform ?? PlatformSettings.Active.PlatformName),
            new(EventData.ParamNames.Step, step),
            new(EventData.ParamNames.Method, method),
            new(EventData.ParamNames.Result, result),
        ];
        if (message != null) data.Add(new(EventData.ParamNames.Message, message));
        App.Instance.AnalyticsEventLogger?.SendEventV2(EventData.EventNames.AuthenticateServer, [.. data]);
    }
}
