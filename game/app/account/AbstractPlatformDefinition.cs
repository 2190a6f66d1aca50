using Services;

namespace Stellan.Beta;

/// <summary>The way in which the player last signed in.</summary>
public enum AccountLoginMethod
{
    None = 0,
    Guest = 1,
    Platform = 2,
}

/// <summary>Sent when the player has signed in.</summary>
public readonly record struct BackEndAccountLoginEvent(AccountLoginMethod LoginMethod);

/// <summary>Sent when the player has signed out of the platform's account.</summary>
public readonly record struct PlatformLogoutEvent;

/// <summary>
/// Signs in the players of one store: with the token of the last sign-in, as a guest, or with the platform's account. All operations return
/// at once; <see cref="IsInitialized"/>, <see cref="IsAuthenticated"/> and <see cref="IsConnected"/> show their results.
/// </summary>
public abstract partial class AbstractPlatformDefinition : IPingSender
{
    private const string LoginMethodKey = "LoginMethod";
    private const string NightPushAgreedKey = "NightPushAgreed";

    /// <summary>Icon next to the platform's name; none if left out.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Text keys of the offer to sign in, and of the message that the player is signed in.</summary>
    [Authored, TextKey] public string logInMessageKey = "", loggedInMessageKey = "";

    /// <summary>Whether deleting the account also signs out of the platform and removes the guest account from this device.</summary>
    [Authored] public bool logoutBeforeDeletion;

    /// <summary>
    /// Time in hours after which a deleted account is removed, with its name and its places in rankings. It can't be restored in the
    /// meantime.
    /// </summary>
    [Authored] public int _deletionPendingDays;

    /// <summary>Text keys of the two warnings before an account is deleted.</summary>
    [Authored, TextKey] public string deleteAccountWarningTitleKey = "", deleteAccountWarningMessageKey = "", deleteAccountWarningTitleKey2 = "", deleteAccountWarningMessageKey2 = "";

    /// <summary>
    /// Addresses of the game's page in the store and of the page for reviews. Players aren't asked for a review if there is none.
    /// </summary>
    [Authored] public string storeUrl = "", reviewUrl = "";

    /// <summary>
    /// Whether the platform sends messages to the player while the game isn't running. Only then is the player asked whether they can also
    /// arrive at night.
    /// </summary>
    [Authored] public bool sendsMessages;

    // State of this run. It is static because only one definition is in use and authored objects must not change during the game.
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

    /// <summary>Whether the platform's sign-in service is ready.</summary>
    public bool IsInitialized => _isInitialized;

    /// <summary>Whether the backend has accepted a sign-in.</summary>
    public bool IsAuthenticated => _isAuthenticated;

    /// <summary>Whether the player has signed in with the platform's account.</summary>
    public bool IsConnected => _isConnected;

    /// <summary>The way in which the player last signed in. It is kept between runs; None if it can't be read.</summary>
    public AccountLoginMethod LoginMethod
    {
        get => Tools.PlayerPref.LoadEnum(LoginMethodKey, AccountLoginMethod.None);
        private set => Tools.PlayerPref.SaveEnum(LoginMethodKey, value);
    }

    /// <summary>Whether messages can also arrive at night.</summary>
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

    /// <summary>The store by which the server distinguishes versions of the game; null if it doesn't.</summary>
    public abstract BackendStoreKind? BackEndVersionInfo { get; }

    /// <summary>The kind of the platform's accounts; null if it has none.</summary>
    public abstract FederationType? FederationType { get; }

    public static AbstractPlatformDefinition GetActivePlatform(IPlatformSettings settings) =>
        SettingHub.Essential.App.AndroidSubPlatformName == AppSettings.AndroidSubPlatformNames.OneStore ? settings.OneStorePlatform : settings.GooglePlayStorePlatform;

    /// <summary>Writes a log message of the given type.</summary>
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

    /// <summary>Starts the platform's sign-in service. After a failure, the player can try again.</summary>
    public void InitializePlatform() => InitializePlatformInternally(isDone =>
    {
        _isInitialized = isDone;
        if (!isDone) OpenFailedAlert("PLATFORM_NOT_AVAILABLE", InitializePlatform);
    });

    public void OpenLoginPopup() => SettingHub.Essential.OpenLoginPopup();

    public void OpenStorePage() => Application.OpenLink(storeUrl);

    public void OpenReviewPage() => Application.OpenLink(reviewUrl);

    /// <summary>Tells the server whether it can send messages at night.</summary>
    public abstract void SetNightPushAgree(bool value, Action? successCallback, Action<BackendReturnObject>? errorCallback);

    protected abstract void InitializePlatformInternally(Action<bool> callback);

    protected abstract void LoginPlatformInternally(Action successCallback, Action errorCallback);

    protected abstract void LogoutPlatformInternally(Action callback);

    protected abstract void GetPlatformAccessCode(Action<string> successCallback, Action errorCallback);

    protected abstract void GetPlatformToken(string platformAccessCode, Action<string> onSuccessCallback, Action onErrorCallback);

    /// <summary>Reports the result of one step of the sign-in to analytics. By default, the platform is that of the active store.</summary>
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
