/*
 * Takes the player through two questions in a fixed order and counts as initialized only after
 * both. Initialize runs Validate, which opens the terms if needed and polls IsAgreed until
 * SetAgreed has stored true. It then calls ValidateConsent and polls IsConsented until the consent
 * callbacks set it. The agreement is kept in Preferences, while the state of the adverts question
 * lives in memory and is worked out again at each start. The choice about night messages runs in a
 * routine of its own.
 */
using Services;

namespace Stellan.Beta;

/// <summary>
/// Asks the player to agree to the terms once on each device, and to adverts at each start. Also passes on whether messages may arrive at
/// night.
/// </summary>
public sealed class FablewickAgreementsValidator : AbstractHalcyteManager
{
    /// <summary>
    /// Changing this key would make players who have agreed be asked again.
    /// </summary>
    private const string IsAgreedKey = "IsAgreed";
    private const string Requested = EventData.ParamValues.Requested, True = EventData.ParamValues.True, False = EventData.ParamValues.False;

    private static FablewickAgreementsValidator? _instance;

    private bool _isInitialized;

    static FablewickAgreementsValidator() => World.Resetting += static () => _instance = null;

    public static bool HasInstance => _instance is { Exists: true };

    /// <summary>
    /// Gives the cached instance if it still exists, else one found in the world, hidden ones
    /// included, else a new one. Reading it can thus create an object; HasInstance only checks.
    /// </summary>
    public static FablewickAgreementsValidator I
    {
        get
        {
            if (HasInstance) return _instance!;
            _instance = World.Find<FablewickAgreementsValidator>(includeHidden: true);
            if (_instance != null) return _instance;
            _instance = new FablewickAgreementsValidator();
            _ = new SceneObject(nameof(FablewickAgreementsValidator), null, null, _instance);
            Log.Info("Singleton Created: " + nameof(FablewickAgreementsValidator));
            return _instance;
        }
    }

    public override bool IsInitialized => _isInitialized;

    /// <summary>Whether adverts may be requested.</summary>
    public bool CanRequestAds { get; private set; }

    /// <summary>Whether the question about adverts is finished, whatever the answer was.</summary>
    public bool IsConsented { get; private set; }

    /// <summary>Whether the player has agreed to the terms on this device.</summary>
    public bool IsAgreed
    {
        get => Preferences.GetInt(IsAgreedKey) > 0;
        private set => Preferences.SetInt(IsAgreedKey, value ? 1 : 0);
    }

    private static IConsent Consent => GameServices.Current.Consent;

    public override void Initialize() => StartRoutine(Validate(), static _ => App.Instance.OnLoadingFailed());

    /// <summary>
    /// Doesn't wait for the answer: it opens the popup only if no agreement is stored, and Validate
    /// does the waiting.
    /// </summary>
    public void ValidateAgreement()
    {
        if (IsAgreed) LogStep(nameof(ValidateAgreement), "success");
        else Log.Info($"[{nameof(FablewickAgreementsValidator)}.{nameof(ValidateAgreement)}] begin");
        Report(EventData.EventNames.ValidateAgreement, EventData.ParamValues.GetCache, IsAgreed ? True : False);
        if (!IsAgreed) SettingHub.Essential.OpenAgreementPopup();
    }

    /// <summary>
    /// False keeps Validate waiting, since it polls until true is stored.
    /// </summary>
    public void SetAgreed(bool value)
    {
        LogStep(nameof(SetAgreed), $"value = {value}");
        Report(EventData.EventNames.ValidateAgreement, EventData.ParamValues.SetCache, value ? True : False);
        IsAgreed = value;
    }

    /// <summary>Sends the player's choice to the server as soon as the player is signed in.</summary>
    public void SetNightNotification(bool value) => StartRoutine(SendNightNotification(value));

    public void ValidateConsent()
    {
        LogStep(nameof(ValidateConsent), "begin...");
        // Cleared first, so that Validate can't pass on an older answer and CanRequestAds stays
        // false on each path that fails.
        CanRequestAds = IsConsented = false;
        Report(EventData.EventNames.ValidateConsent, EventData.ParamValues.Initialize, Requested);
        Consent.UpdateConsentInfo(error =>
        {
            if (!Pass(error, nameof(ValidateConsent), EventData.ParamValues.Initialize))
            {
                // Set on failure too, or Validate would wait forever.
                IsConsented = true;
                return;
            }
            Report(EventData.EventNames.ValidateConsent, EventData.ParamValues.SetCache, Requested);
            Consent.LoadAndShowConsentFormIfRequired(formError =>
            {
                // Success only means that the form step ended; the service decides whether adverts
                // are allowed.
                if (Pass(formError, nameof(IConsent.LoadAndShowConsentFormIfRequired), EventData.ParamValues.SetCache)) CanRequestAds = Consent.CanRequestAds;
                // A player who couldn't be asked plays without adverts.
                IsConsented = true;
            });
        });
    }

    public bool IsPrivacyOptionsRequired() => !Application.IsEditor && Consent.IsPrivacyOptionsRequired;

    public void ShowPrivacyOptionsForm(Action? onSuccess)
    {
        LogStep(nameof(ShowPrivacyOptionsForm), "begin...");
        Report(EventData.EventNames.ValidateConsent, EventData.ParamValues.Retry, Requested);
        Consent.ShowPrivacyOptionsForm(error =>
        {
            // A failure shows a message, keeps CanRequestAds as it was and doesn't call onSuccess.
            if (!Pass(error, nameof(ShowPrivacyOptionsForm), EventData.ParamValues.Retry))
            {
                UIMessageOverlay.ShowRefusal(SettingHub.Essential.ServerError.c500ServerErrorException.messageKey);
                return;
            }
            CanRequestAds = Consent.CanRequestAds;
            onSuccess?.Invoke();
        });
    }

    /// <summary>
    /// A second component doesn't replace the first, as ??= fills only an empty reference.
    /// </summary>
    protected override void OnCreate() => _instance ??= this;

    private static void LogStep(string step, string state) => Log.Info($"[{nameof(FablewickAgreementsValidator)}.{step}] {state}");

    /// <summary>
    /// Treats a null error as success; logs and reports either outcome, so callers only branch on
    /// the result.
    /// </summary>
    private static bool Pass(string? error, string operation, string step)
    {
        if (error == null)
        {
            LogStep(operation, "success");
            Report(EventData.EventNames.ValidateConsent, step, True);
            return true;
        }
        Log.Warning($"[{nameof(FablewickAgreementsValidator)}.{operation}] failed : {error}");
        // On Retry the error text goes only to the log, not into the event.
        Report(EventData.EventNames.ValidateConsent, step, False, step == EventData.ParamValues.Retry ? null : $"error={error}");
        return false;
    }

    /// <summary>
    /// Without an AnalyticsEventLogger the event is dropped.
    /// </summary>
    private static void Report(string name, string step, string result, string? message = null)
    {
        List<EventData> data = [new(EventData.ParamNames.Step, step), new(EventData.ParamNames.Result, result)];
        if (message != null) data.Add(new(EventData.ParamNames.Message, message));
        App.Instance.AnalyticsEventLogger?.SendEventV2(name, [.. data]);
    }

    private IEnumerator<Wait?> Validate()
    {
        ValidateAgreement();
        while (!IsAgreed) yield return null;
        ValidateConsent();
        while (!IsConsented) yield return null;
        _isInitialized = true;
    }

    /// <summary>
    /// Polls until the authenticator is initialized, so a choice made earlier is sent later rather
    /// than lost. A failed call opens an alert and isn't repeated here.
    /// </summary>
    private static IEnumerator<Wait?> SendNightNotification(bool value)
    {
        while (!App.Instance.Authenticator.IsInitialized) yield return null;
        PlatformSettings.Active.SetNightPushAgree(value, static () => LogStep(nameof(SetNightNotification), "success"), static reply =>
        {
            Log.Warning($"[{nameof(FablewickAgreementsValidator)}.{nameof(SetNightNotification)}] failed : {reply}");
            SettingHub.Essential.ServerError.OpenAlert(reply, null);
        });
    }
}
