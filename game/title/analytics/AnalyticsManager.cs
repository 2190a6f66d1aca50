/*
 * Passes game events to an analytics service and an attribution service, skipping either one while
 * it isn't ready. OnCreate asks for a dependency check, and the answer in OnChecked opens
 * analytics, marks the manager as initialized and starts the clock for elapsed times. The short
 * SendEvent overloads lead to the one that takes an array, and the V2 overloads get there after
 * adding the seconds since the last timed event. OnFrame also reports currency amounts at
 * intervals, and OnSceneLoaded reports scene loads.
 */
using Services;

namespace Wendmoor.Fablewick;

/// <summary>Sends events to the analytics and attribution services. All other code uses the app's event logger.</summary>
public sealed partial class AnalyticsManager : AbstractPersistantSingletonComponent<AnalyticsManager>
{
    private const int FirstSceneIndex = 0;
    private static readonly TimeSpan SessionTimeout = TimeSpan.FromMinutes(30);

    /// <summary>Seconds between two reports of the player's currencies; 0 for none.</summary>
    [Authored] public float currencyTrackingCooltime = 300;

    /// <summary>Number of character levels for which only the last one is reported; 0 to report each level.</summary>
    [Authored] public int characterLevelSegmentSize = 50;

    /// <summary>
    /// Value of Clock.RealSeconds when an elapsed time was last taken, or when the dependency check
    /// succeeded if none has been taken since.
    /// </summary>
    private double _timestamp;
    private float _currencyTrackingCooldown;
    private bool _userDataSent;

    /// <summary>Set when the service has confirmed that it works; null until then.</summary>
    public AnalyticsApp? AnalyticsApp { get; private set; }

    public bool IsInitialized { get; private set; }

    /// <summary>Currencies whose amounts are reported at intervals.</summary>
    public IReadOnlyList<Currency> Currencies { get; private set; } = [];

    private static IAnalytics Analytics => GameServices.Current.Analytics;

    private static IAttribution Attribution => GameServices.Current.Attribution;

    protected override void OnCreate()
    {
        Validate();
        // An instance that isn't the valid one stops here without subscribing. OnDestroy tests the
        // same flag, so it doesn't undo what was never set up.
        if (!IsValidInstance) return;
        Analytics.CheckDependencies(OnChecked);
        InitializeQuenmarshEvents();
        InitializeStellanEvents();
        GameScenes.Loaded += OnSceneLoaded;
    }

    protected override void OnStart() => Owner.Name = "App@Analytics";

    protected override void OnFrame()
    {
        // HasSingleton comes first because Instance may be read only when there is an app. Time
        // outside play isn't counted, but the seconds gathered so far are kept.
        if (!App.HasSingleton || !App.Instance.IsPlaying || currencyTrackingCooltime <= 0) return;
        if (_currencyTrackingCooldown < currencyTrackingCooltime)
        {
            _currencyTrackingCooldown += Clock.Delta;
            return;
        }
        // Subtracting instead of setting to 0 keeps the overshoot: with an interval of 300 and a
        // counter of 300.02, 0.02 counts towards the next report.
        _currencyTrackingCooldown -= currencyTrackingCooltime;
        foreach (var currency in Currencies)
            SendEvent(EventData.EventNames.CurrencyTrack, [new(EventData.ParamNames.CurrencyId, currency.Id), new EventData(EventData.ParamNames.Amount, (long)currency.Amount)]);
    }

    protected override void OnDestroy()
    {
        if (!IsValidInstance) return;
        GameScenes.Loaded -= OnSceneLoaded;
        DeinitializeStellanEvents();
        DeinitializeQuenmarshEvents();
    }

    public void SendEvent(string eventName) => SendEvent(eventName, []);
    public void SendEvent(string eventName, string paramName, double value) => SendEvent(eventName, [new(paramName, value)]);
    public void SendEvent(string eventName, string paramName, int value) => SendEvent(eventName, [new(paramName, (long)value)]);
    public void SendEvent(string eventName, string paramName, long value) => SendEvent(eventName, [new(paramName, value)]);
    public void SendEvent(string eventName, string paramName, string value) => SendEvent(eventName, [new(paramName, value)]);

    public void SendEvent(string eventName, EventData[] data)
    {
        // Comes before the logging, so that a user id that has just become known is set before
        // this event goes out.
        TellWhoPlays();
        if (AnalyticsApp != null) Analytics.LogEvent(eventName, Array.ConvertAll(data, static d => new AnalyticsParameter(d.ParamName, d.ParamValue)));
        if (!Attribution.IsInitialized) return;
        // ToDictionary throws on a repeated key, so the parameter names within one event must
        // differ.
        if (data.Length == 0) Attribution.LogEvent(eventName);
        else Attribution.LogEvent(eventName, data.ToDictionary(static d => d.ParamName, static d => d.ParamValue, StringComparer.Ordinal));
    }

    // These versions of the methods add the time since their previous event.
    public void SendEventV2(string eventName) => SendEventV2(eventName, []);
    public void SendEventV2(string eventName, string paramName, double value) => SendEventV2(eventName, [new(paramName, value)]);
    public void SendEventV2(string eventName, string paramName, long value) => SendEventV2(eventName, [new(paramName, value)]);
    public void SendEventV2(string eventName, string paramName, string value) => SendEventV2(eventName, [new(paramName, value)]);

    /// <summary>Sends an event with the time since the previous one, unless the data already contains a time.</summary>
    public void SendEventV2(string eventName, EventData[] data) =>
        SendEvent(eventName, Array.Exists(data, static d => d.ParamName == EventData.ParamNames.SecondsFromLastEvent) ? data : [.. data, TakeTime()]);

    private void OnChecked(int status)
    {
        // Any status but 0 leaves AnalyticsApp null and IsInitialized false, so
        // FablewickAnalyticsEventLogger goes on holding its events.
        if (status != 0)
        {
            Log.Error($"[{nameof(AnalyticsManager)}] the service's dependencies are not resolved; status = {status}");
            return;
        }
        AnalyticsApp = Analytics.App;
        Analytics.IsCollectionEnabled = true;
        Analytics.SessionTimeout = SessionTimeout;
        IsInitialized = true;
        _timestamp = Clock.RealSeconds;
        // Must follow the setting of _timestamp, because this event already takes an elapsed time,
        // which would otherwise be counted from 0.
        if (GameScenes.IndexOf(Owner) == FirstSceneIndex) OnSceneLoaded(GameScenes.IndexOf(ProjectManager.I.Owner));
    }

    private void OnSceneLoaded(int index) => SendEventV2(EventData.EventNames.SceneLoaded, EventData.ParamNames.SceneIndex, (long)index);

    /// <summary>
    /// Reading the time also restarts it, so it may be called only once for an event. Timed events
    /// at 100.0 and 102.5 give 2.5 for the second. Events that bring their own time, or go through
    /// plain SendEvent, leave the timestamp as it is.
    /// </summary>
    private EventData TakeTime()
    {
        // The difference is taken in double and only then narrowed, because a float clock would
        // lose fractions of a second as it grows.
        float seconds = (float)(Clock.RealSeconds - _timestamp);
        _timestamp = Clock.RealSeconds;
        return new EventData(EventData.ParamNames.SecondsFromLastEvent, (double)seconds);
    }

    /// <summary>Tells the services who is playing. Done once, with the first event after the sign-in.</summary>
    private void TellWhoPlays()
    {
        // A null or empty id leaves the flag unset, so the next event tries again.
        if (_userDataSent || GameServices.Backend.Account.InDate is not { Length: > 0 } userId) return;
        _userDataSent = true;
        if (AnalyticsApp != null) Analytics.SetUserId(userId);
        if (Attribution.IsInitialized) Attribution.SetUserId(userId);
    }
}
