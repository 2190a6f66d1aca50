namespace Wendmoor.Fablewick.BackEndSingletons;

/// <summary>Saves the game at once. After that, the button can't be used for a while.</summary>
public sealed class UISettingsPopupSaveNowButton : Component
{
    /// <summary>Raised in every frame in which the button can be used.</summary>
    [Authored] public BindableEvent onFlushEnabledEvent { get; } = new();

    /// <summary>Raised in every frame in which the button can't be used.</summary>
    [Authored] public BindableEvent onFlushDisabledEvent { get; } = new();

    /// <summary>Whether the button also shows how long it can't be used yet.</summary>
    [Authored] public bool hasTimer;

    /// <summary>Raised with the time until the player can save again.</summary>
    [Authored] public BindableEvent<string> onTimerUpdateEvent { get; } = new();

    /// <summary>Whether the format is a text key.</summary>
    [Authored] public bool timerFormatIsLocalizationKey;

    /// <summary>Format of the remaining time. When left out, the usual one.</summary>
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
