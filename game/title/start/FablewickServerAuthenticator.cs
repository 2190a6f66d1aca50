/*
 * Signs the player in through the active platform and makes sure that the account has a nickname.
 * Initialize starts SignIn, which waits in turn for the platform manager, the platform, the
 * authentication and the nickname. ValidateNickname accepts a name that is there; otherwise
 * ResetNickname sends a generated one, and Retry repeats that after a failure. They share
 * IsNicknameValidated, which the replies set and SignIn polls before it sends its ping.
 */
using Services;

namespace Wendmoor.Fablewick;

/// <summary>Sent when the player is signed in and has a name.</summary>
public readonly record struct ServerInitializeComplete;

/// <summary>Signs the player in, and gives a name to an account without one.</summary>
public sealed class FablewickServerAuthenticator : AbstractHalcyteManager, IPingSender
{
    /// <summary>
    /// FirstNickname joins this, a hyphen and a hash of the account's InDate in Production; other
    /// environments use the tester prefix.
    /// </summary>
    internal const string BackEndDefaultNicknamePrefix = "GUEST";
    internal const string BackEndTesterNicknamePrefix = "TESTER";
    /// <summary>
    /// Counts the first request too: failures 1, 2 and 3 each lead to another request, and failure
    /// 4 opens the alert.
    /// </summary>
    private const int MostTries = 4;
    private const double RetryDelay = 1;
    private const string True = EventData.ParamValues.True, False = EventData.ParamValues.False;

    private int _nicknameRetryCount;

    public override bool IsInitialized => IsNicknameValidated && PlatformSettings.Active.IsAuthenticated;

    /// <summary>Whether the account has a name.</summary>
    public bool IsNicknameValidated { get; private set; }

    /// <summary>Name of an account until the player has chosen one.</summary>
    private static string FirstNickname =>
        $"{(SettingHub.Essential.App.environment == Environments.Production ? BackEndDefaultNicknamePrefix : BackEndTesterNicknamePrefix)}-{Animator.HashOf(Account.InDate)}";

    private static IBackendAccount Account => GameServices.Backend.Account;

    public override void Initialize()
    {
        // Once the name and the sign-in are there, another call starts nothing, so the ping isn't
        // repeated.
        if (!IsInitialized) StartRoutine(SignIn(), static _ => App.Instance.OnLoadingFailed());
    }

    /// <summary>
    /// Needs a signed-in account. An empty nickname leaves the flag false, so SignIn keeps waiting
    /// while ResetNickname asks for a name.
    /// </summary>
    public void ValidateNickname()
    {
        LogStep(nameof(ValidateNickname), "begin...");
        IsNicknameValidated = Account.Nickname.Length > 0;
        Report(EventData.ParamValues.GetCache, IsNicknameValidated ? True : False);
        if (IsNicknameValidated)
        {
            LogStep(nameof(ValidateNickname), "success");
            return;
        }
        Log.Info($"[{nameof(FablewickServerAuthenticator)}.{nameof(ValidateNickname)}] failed");
        ResetNickname();
    }

    /// <summary>
    /// Returns before the reply arrives; the outcome shows only in IsNicknameValidated.
    /// </summary>
    public void ResetNickname()
    {
        Log.Info($"[{nameof(FablewickServerAuthenticator)}.{nameof(ResetNickname)}] resetting...");
        // Kept in a local so that the report names exactly what was sent.
        string nickname = FirstNickname;
        Account.UpdateNickname(nickname).Send(reply =>
        {
            if (reply.IsSuccess)
            {
                LogStep(nameof(ResetNickname), "success");
                Report(EventData.ParamValues.SetCache, True, new EventData(EventData.ParamNames.Message, $"nickname={nickname}"));
                IsNicknameValidated = true;
                return;
            }
            Log.Error($"[{nameof(FablewickServerAuthenticator)}.{nameof(ResetNickname)}] failed");
            Report(EventData.ParamValues.SetCache, False, ErrorOf(reply));
            Retry(reply);
        });
    }

    private static void LogStep(string step, string state) => Log.Info($"[{nameof(FablewickServerAuthenticator)}.{step}] {state}");

    private static EventData ErrorOf(BackendReturnObject reply) => new(EventData.ParamNames.Message, $"error={reply.ErrorCode}");

    private static void Report(string step, string result, params ReadOnlySpan<EventData> more) => Send([new(EventData.ParamNames.Step, step), new(EventData.ParamNames.Result, result), .. more]);

    private static void Send(EventData[] data) => App.Instance.AnalyticsEventLogger?.SendEventV2(EventData.EventNames.ValidateNickname, data);

    private IEnumerator<Wait?> SignIn()
    {
        while (!PlatformManager.I.IsInitialized) yield return null;
        // Read only after the manager is initialized, as the loop above ensures.
        var platform = PlatformSettings.Active;
        if (!platform.IsInitialized) platform.InitializePlatform();
        while (!platform.IsInitialized) yield return null;
        if (!platform.IsAuthenticated) platform.Authenticate();
        while (!platform.IsAuthenticated) yield return null;
        if (!IsNicknameValidated) ValidateNickname();
        while (!IsNicknameValidated) yield return null;
        // Comes last, so that listeners find both halves of IsInitialized true.
        PingSystem.Ping(this, new ServerInitializeComplete());
    }

    private void Retry(BackendReturnObject reply)
    {
        _nicknameRetryCount++;
        if (_nicknameRetryCount >= MostTries)
        {
            Report(EventData.ParamValues.Retry, False, ErrorOf(reply));
            // The flag stays false here, so SignIn never reaches its ping.
            SettingHub.Essential.ServerError.OpenAlert(reply, App.Instance.Quit);
            return;
        }
        App.Instance.CallLater(() =>
        {
            Send([new(EventData.ParamNames.Step, EventData.ParamValues.Retry), new EventData(EventData.ParamNames.Count, (long)_nicknameRetryCount)]);
            ResetNickname();
        }, RetryDelay);
    }
}
