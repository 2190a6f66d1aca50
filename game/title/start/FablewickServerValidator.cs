/*
 * Decides at start-up whether the player may go on. Initialize starts the routine Validate, which
 * calls four checks in turn and polls the flag of each before it calls the next. A check hands its
 * request a callback, and only a passing result sets the flag; a refusal leaves it false, so
 * Validate stays in that loop and IsInitialized stays false behind the alert. In the editor and
 * outside Production, the checks of status and version pass without a request.
 */
using Services;

namespace Wendmoor.Fablewick;

/// <summary>
/// Opens the backend, then asks for a notice, for the server's state and for the latest version, one after the other. If something prevents
/// the player from playing, an alert tells the reason, and the start-up doesn't continue.
/// </summary>
public sealed class FablewickServerValidator : AbstractHalcyteManager
{
    private const string Requested = EventData.ParamValues.Requested, True = EventData.ParamValues.True, False = EventData.ParamValues.False;
    private const string CheckStatus = EventData.ParamValues.CheckServerStatus, CheckVersion = EventData.ParamValues.CheckServerVersion;

    /// <summary>
    /// Any other number, and -1 for text that can't be read, is handled as maintenance.
    /// </summary>
    private const int ServerOpen = 0, ServerOff = 1;

    /// <summary>Whether the game continues while the backend opens. Otherwise it blocks until then.</summary>
    [Authored] public bool initializeAsync = true;

    /// <summary>
    /// Becomes true only at the end of Validate, after all four flags were seen true.
    /// </summary>
    private bool _isInitialized;

    public override bool IsInitialized => _isInitialized;

    /// <summary>
    /// This flag and the next three are the only link between the replies and Validate. One that
    /// stays false holds the start-up at its check.
    /// </summary>
    public bool BackEndInitialized { get; private set; }
    public bool TempNoticeChecked { get; private set; }
    public bool ServerStatusChecked { get; private set; }
    public bool ServerVersionChecked { get; private set; }

    private static SettingHubEssential Hub => SettingHub.Essential;

    public override void Initialize() => StartRoutine(Validate(), static _ => App.Instance.OnLoadingFailed());

    /// <summary>
    /// Sets BackEndInitialized at once if the backend is already open; otherwise OnReply decides,
    /// later or before this method returns, depending on initializeAsync.
    /// </summary>
    public void InitializeBackEnd()
    {
        LogStep(nameof(InitializeBackEnd), "begin...");
        if (GameServices.Backend.IsInitialized)
        {
            ReportBackend(True);
            BackEndInitialized = true;
            return;
        }
        ReportBackend(Requested);
        var call = GameServices.Backend.Initialize();
        // Send calls OnReply when the reply comes, while SendNow returns the reply itself, so both
        // ways share the same handling.
        if (initializeAsync) call.Send(OnReply);
        else OnReply(call.SendNow());

        void OnReply(BackendReturnObject reply)
        {
            if (reply.IsSuccess)
            {
                LogStep(nameof(InitializeBackEnd), "success");
                ReportBackend(True);
                BackEndInitialized = true;
                return;
            }
            Log.Error($"[{nameof(FablewickServerValidator)}.{nameof(InitializeBackEnd)}] failed; {reply.Message}");
            ReportBackend(False, $"error={reply.ErrorCode}");
            // SaveAlerts sees the reply first. If it opens an alert of its own, the general one is
            // left out, so the player doesn't get two. The flag stays false either way.
            if (SaveAlerts.TryOpen(reply)) return;
            OpenAlert("BackEnd Initialization Failed", $"{reply.Message}\ncode = {reply.ErrorCode}\ndata = {reply.ErrorData}", App.Instance.Quit);
        }
    }

    /// <summary>
    /// Only a reply whose isUse is "true", in upper or lower case, stops the start-up; then the
    /// flag stays false and confirming the alert quits.
    /// </summary>
    public void CheckTempNotice()
    {
        LogStep(nameof(CheckTempNotice), "begin...");
        GameServices.Backend.Server.GetTemporaryNotice().Send(reply =>
        {
            // If the request fails, the start-up continues, because the next step asks for the server's state.
            if (!reply.GetText("isUse").Equals("true", StringComparison.OrdinalIgnoreCase))
            {
                TempNoticeChecked = true;
                return;
            }
            string contents = reply.GetText("contents");
            // The notice's contents pass through Localization.Get just like the general
            // maintenance key, which stands in when they are empty.
            OpenAlert(Localization.Get(Hub.serverMaintenanceTitleKey), Localization.Get(contents.Length > 0 ? contents : Hub.serverMaintenanceBodyKey), App.Instance.Quit);
        });
    }

    public void CheckServerStatus()
    {
        LogStep(nameof(CheckServerStatus), "begin...");
        // Sets the flag directly instead of through PassStatus, so a skipped check sends nothing
        // to analytics.
        if (Application.IsEditor || Hub.App.environment != Environments.Production)
        {
            ServerStatusChecked = true;
            return;
        }
        Report(CheckStatus, Requested);
        GameServices.Backend.Server.GetServerStatus().Send(reply =>
        {
            if (!reply.IsSuccess)
            {
                Hub.ServerError.OpenAlert(reply, QuitFromStatus);
                return;
            }
            // A state that can't be read counts as maintenance.
            if (!int.TryParse(reply.GetText("serverStatus"), CultureInfo.InvariantCulture, out int status)) status = -1;
            string environment = $"status={status};environment={Hub.App.environment}";
            switch (status)
            {
                case ServerOpen:
                    LogStep(nameof(CheckServerStatus), "done");
                    PassStatus(null);
                    break;
                // Lets a closed server pass if the current environment is the one configured as
                // offlineEnvironment. It has to stand before the plain ServerOff case, which would
                // otherwise take every status 1.
                case ServerOff when Hub.App.environment == Hub.App.offlineEnvironment:
                    LogStep(nameof(CheckServerStatus), $"done; offline but not production; status = {status}\n{reply}");
                    PassStatus(environment);
                    break;
                case ServerOff:
                    RefuseStatus(reply, status, environment, Hub.serverOffTitleKey, Hub.serverOffBodyKey);
                    break;
                // For example, a status of 2 or the -1 from above ends here, with the maintenance
                // texts.
                default:
                    RefuseStatus(reply, status, $"status={status}", Hub.serverMaintenanceTitleKey, Hub.serverMaintenanceBodyKey);
                    break;
            }
        });
    }

    public void CheckServerVersion()
    {
        LogStep(nameof(CheckServerVersion), "begin...");
        // A platform without version information can't ask for a latest version, so it passes too.
        // When the condition is false, store holds that information for the request below.
        if (Application.IsEditor || Hub.App.environment != Environments.Production || PlatformSettings.Active.BackEndVersionInfo is not { } store)
        {
            PassVersion();
            return;
        }
        Report(CheckVersion, Requested);
        GameServices.Backend.Server.GetLatestVersion(store).Send(reply =>
        {
            // Tested before IsSuccess, so that a backend without a registered version lets the
            // player in instead of opening the error alert.
            if (reply.StatusCode == "404")
            {
                LogVersion("pass; no version");
                PassVersion();
            }
            else if (reply.IsSuccess) CompareVersions(reply.GetText("version"));
            else
            {
                Report(CheckVersion, False, $"error={reply.ErrorCode}");
                Hub.ServerError.OpenAlert(reply, () =>
                {
                    ServerVersionChecked = false;
                    App.Instance.Quit();
                });
            }
        });
    }

    private static void LogStep(string step, string state) => Log.Info($"[{nameof(FablewickServerValidator)}.{step}] {state}");

    private static void LogVersion(string state) => Log.Info($"[{PlatformSettings.Active.PlatformName}.{nameof(CheckServerVersion)}] {state}");

    private static void ReportBackend(string result, string? message = null) => Send(message,
        [new(EventData.ParamNames.Platform, "Backend"), new(EventData.ParamNames.Step, EventData.ParamValues.Initialize), new(EventData.ParamNames.Result, result)]);

    private static void Report(string step, string result, string? message = null) =>
        Send(message, [new(EventData.ParamNames.Step, step), new(EventData.ParamNames.Result, result)]);

    /// <summary>
    /// Adds the message as the last field, or no such field if it is null. Without a logger nothing
    /// is sent.
    /// </summary>
    private static void Send(string? message, EventData[] data) => App.Instance.AnalyticsEventLogger?.SendEventV2(EventData.EventNames.ValidateServer,
        message == null ? data : [.. data, new EventData(EventData.ParamNames.Message, message)]);

    private static void OpenAlert(string title, string body, Action onConfirm) => Hub.OpenAlertPopup(title, body, onConfirm, false, false);

    /// <summary>
    /// The order matters: the backend has to be open before the other three checks send requests
    /// through it. Each loop gives control back and tests its flag again when the routine resumes.
    /// </summary>
    private IEnumerator<Wait?> Validate()
    {
        InitializeBackEnd();
        while (!BackEndInitialized) yield return null;
        CheckTempNotice();
        while (!TempNoticeChecked) yield return null;
        CheckServerStatus();
        while (!ServerStatusChecked) yield return null;
        CheckServerVersion();
        while (!ServerVersionChecked) yield return null;
        _isInitialized = true;
    }

    private void PassStatus(string? message)
    {
        Report(CheckStatus, True, message);
        ServerStatusChecked = true;
    }

    /// <summary>
    /// Logs, reports and shows the reason, but leaves ServerStatusChecked alone, so Validate can't
    /// get past the status check.
    /// </summary>
    private void RefuseStatus(BackendReturnObject reply, int status, string message, string titleKey, string bodyKey)
    {
        Log.Error($"[{PlatformSettings.Active.PlatformName}.{nameof(CheckServerStatus)}] failed; status = {status}\n{reply}");
        Report(CheckStatus, False, message);
        OpenAlert(Localization.Get(titleKey), Localization.Get(bodyKey), QuitFromStatus);
    }

    /// <summary>
    /// With the flag false, Validate keeps waiting while the app quits.
    /// </summary>
    private void QuitFromStatus()
    {
        ServerStatusChecked = false;
        App.Instance.Quit();
    }

    /// <summary>
    /// Refuses only if the remote version is higher. With local 1.2.0, remote 1.3.0 opens the
    /// alert, while 1.2.0 passes as "match" and 1.1.9 as "advanced".
    /// </summary>
    private void CompareVersions(string remoteText)
    {
        string localText = Application.Version;
        string text = $"version=(local:{localText};remote:{remoteText})";
        // If either text can't be read as a version, there is nothing to compare and the player
        // passes.
        if (!TryParse(localText, out var local) || !TryParse(remoteText, out var remote))
        {
            LogVersion("pass; version empty");
            Report(CheckVersion, True, "version=NONE");
            PassVersion();
        }
        else if (remote > local)
        {
            Log.Error($"[{PlatformSettings.Active.PlatformName}.{nameof(CheckServerVersion)}] mismatch; {text}");
            Report(CheckVersion, False, $"mismatch; {text}");
            // ServerVersionChecked isn't set on this path, so the start-up ends at the alert.
            AlertOutdated(localText, remoteText);
        }
        else
        {
            text = (remote < local ? "advanced; " : "match; ") + text;
            LogVersion(text);
            Report(CheckVersion, True, text);
            PassVersion();
        }
    }

    /// <summary>
    /// Removes each lower-case "v", so "v1.2.3" is read as 1.2.3. Version needs at least two parts,
    /// so "1" fails, and a missing part ranks below 0, so 1.2 is lower than 1.2.0.
    /// </summary>
    private static bool TryParse(string text, out Version? version) => Version.TryParse(text.Replace("v", "", StringComparison.Ordinal), out version);

    /// <summary>
    /// Opens the alert about an outdated version. It opens again after the store page, because the player may come back without an update.
    /// </summary>
    private static void AlertOutdated(string localText, string remoteText) => OpenAlert(
        Localization.Get(Hub.versionMismatchTitleKey), Localization.Get(Hub.versionMismatchBodyFormatKey, localText, remoteText), () =>
        {
            // The action keeps both texts, so each reopened alert shows the same versions.
            PlatformSettings.Active.OpenStorePage();
            AlertOutdated(localText, remoteText);
        });

    /// <summary>
    /// Shared by all the ways to pass. After CompareVersions, this report without a message follows
    /// the one that carries the versions.
    /// </summary>
    private void PassVersion()
    {
        LogStep(nameof(CheckServerVersion), "done");
        Report(CheckVersion, True);
        ServerVersionChecked = true;
    }
}
