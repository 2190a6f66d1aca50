namespace Wendmoor.Fablewick.BackEndSingletons;

/// <summary>Saves at once, so often and no more.</summary>
public sealed class UISettingsPopupSaveNowButton : Component
{
    /// <summary>Raised in every frame in which it may be pressed.</summary>
    [Authored] public BindableEvent onFlushEnabledEvent { get; } = new();

    /// <summary>Raised in every other frame.</summary>
    [Authored] public BindableEvent onFlushDisabledEvent { get; } = new();

    /// <summary>Also says how long it takes until it may be pressed.</summary>
    [Authored] public bool hasTimer;

    /// <summary>Gets the time until the player can save again.</summary>
    [Authored] public BindableEvent<string> onTimerUpdateEvent { get; } = new();

    /// <summary>The format is a text's key.</summary>
    [Authored] public bool timerFormatIsLocalizationKey;

    /// <summary>Of the remaining time; the usual one when left out.</summary>
    [Authored] public string timerFormat = "";

    private static ProjectManager.PreferencesModule Module => ProjectManager.I.Preferences;

    private static PreferencesSettings Settings => SettingHub.I.Preferences;

    public void Invoke()
    {
        if (Module.SaveNowCooldown < Settings.saveNowCooltime) return;
        Module.SaveNowCooldown = 0;
        var manager = BackEndTransactionManager.Instance;
        if (!manager.IsFlushing)
        {
            BackEndTransactionManager.PreFlushOneShot += static () => PingSystem.Ping(ProjectManager.I.UI, new UILoadActivateRequest(0));
            BackEndTransactionManager.PostFlushOneShot += static () => PingSystem.Ping(ProjectManager.I.UI, new UILoadDeactivateRequest(0));
        }
        manager.FlushAll();
    }

    protected override void OnFrame()
    {
        bool isPlaying = App.HasSingleton && App.Instance.IsPlaying;
        if (isPlaying && hasTimer) onTimerUpdateEvent.Invoke(Format(Math.Clamp(Settings.saveNowCooltime - Module.SaveNowCooldown, 0, Settings.saveNowCooltime)));
        if (isPlaying && !BackEndTransactionManager.Instance.IsFlushing && Module.SaveNowCooldown >= Settings.saveNowCooltime) onFlushEnabledEvent.Invoke();
        else onFlushDisabledEvent.Invoke();
    }

    private string Format(float seconds)
    {
        string format = timerFormatIsLocalizationKey ? Localization.Get(timerFormat) : timerFormat;
        return TimeSpan.FromSeconds(seconds).ToString(format.Length == 0 ? "c" : format, CultureInfo.InvariantCulture);
    }
}
