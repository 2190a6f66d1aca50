using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

public readonly record struct UIScreenSaverRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Covers the game while the player is away, and shows what the parties earn meanwhile. A slider closes it.</summary>
public sealed class UIScreenSaverPopup : AbstractUIPopupCanvas<UIScreenSaverPopup, UIScreenSaverRegistry>
{
    private const float UnlockValue = 0.9f;
    private const float SpringBackSeconds = 0.3f;

    /// <summary>Closes the screen saver when it is drawn to its end.</summary>
    [Authored(Required = true)] public Slider slider;

    /// <summary>Currencies whose gains are shown.</summary>
    [Authored] public TargetCurrencyData[] targetCurrencyTable = [];

    /// <summary>Raised with the name of the network's state.</summary>
    [Authored] public BindableEvent<string> networkStatusSetter { get; } = new();

    /// <summary>Raised with the name of the battery's state.</summary>
    [Authored] public BindableEvent<string> batteryStateSetter { get; } = new();

    /// <summary>Raised with how full the battery is, from 0 to 1.</summary>
    [Authored] public BindableEvent<float> batteryLevelSetter { get; } = new();

    /// <summary>Raised with the computer's time of day.</summary>
    [Authored] public BindableEvent<string> localDateTimeSetter { get; } = new();

    private float _resetDelta;

    static UIScreenSaverPopup() => World.Resetting += static () => Instance = null;

    public static UIScreenSaverPopup? Instance { get; private set; }

    public static bool IsValid => Instance != null;

    /// <summary>The back key does nothing, also not to the screens below, because only the slider closes the screen saver.</summary>
    public override bool Escape() => true;

    public void OnSliderUpdate(float value)
    {
        if (!IsValid) return;
        if (value < UnlockValue) _resetDelta = 0;
        else SettingHub.I.UI.HideScreenSaverOverlay();
    }

    protected override void ConstructPopup()
    {
        activateAction += Activate;
        deactivateAction += Deactivate;
    }

    protected override void OnFrame()
    {
        if (Instance != this) return;
        networkStatusSetter.Invoke(Device.HasNetwork ? "Online" : "Offline");
        batteryStateSetter.Invoke(Device.Battery < 0 ? "None" : "Present");
        batteryLevelSetter.Invoke(Math.Max(0, Device.Battery));
        localDateTimeSetter.Invoke(Device.LocalTime.ToString(SettingHub.I.ServerTime.timeOnlyFormat, CultureInfo.InvariantCulture));
        if (_resetDelta < SpringBackSeconds) _resetDelta += Clock.Delta;
        else slider.SetSilently(0);
    }

    private static void RestartIdleTime()
    {
        UIPowerSaverOverlay.RefreshFrameRate();
        if (ProjectManager.HasInstance) ProjectManager.I.Preferences.AutoScreenSaverDelta = 0;
    }

    private void Activate()
    {
        if (IsValid)
        {
            Dispose();
            return;
        }
        Instance = this;
        RestartIdleTime();
        foreach (var target in targetCurrencyTable) target.Initialize();
    }

    private void Deactivate()
    {
        if (Instance != this) return;
        Instance = null;
        foreach (var target in targetCurrencyTable) target.Deinitialize();
        RestartIdleTime();
        // If the game ends while the screen saver is open, the database no longer exists here. Everything is saved then in another place.
        if (PlayerDatabase.HasSingleton) BackEndTransactionManager.Instance.FlushAll();
    }

    /// <summary>Adds up what the player gains of a currency while the screen saver is open.</summary>
    public sealed class TargetCurrencyData : IPingReceiver
    {
        /// <summary>The currency whose gains are counted.</summary>
        [Authored(Required = true)] public CurrencyDefinition targetCurrency;

        /// <summary>Shows the currency with the gained amount.</summary>
        [Authored(Required = true)] public CurrencyContextHolder currencyContextHolder;

        private int _lastCurrencyAmount;

        /// <summary>The gained amount. Amounts that were spent meanwhile aren't subtracted.</summary>
        public int AggregatedCurrencyAmount { get; private set; }

        private PingSubscriptions Subscriptions => field ??= new(this);

        public void Initialize()
        {
            UpdateAggregatedCurrencyAmount(0);
            Subscriptions.Listen<CurrencyAmountChangedEvent>(OnAmountChanged);
        }

        public void Deinitialize() => Subscriptions.End();

        public void UpdateAggregatedCurrencyAmount(int diff)
        {
            _lastCurrencyAmount = CurrencyTools.GetAmount(targetCurrency);
            AggregatedCurrencyAmount = (int)Math.Min((long)AggregatedCurrencyAmount + diff, Currency.AmountMax);
            currencyContextHolder.SetContext(targetCurrency, AggregatedCurrencyAmount);
        }

        private bool OnAmountChanged(CurrencyAmountChangedEvent message)
        {
            if (message.CurrencyId != targetCurrency.Id) return false;
            UpdateAggregatedCurrencyAmount(Math.Max(0, CurrencyTools.GetAmount(targetCurrency) - _lastCurrencyAmount));
            return true;
        }
    }
}
