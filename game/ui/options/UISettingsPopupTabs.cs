using Corvane.EngineTools.SimpleAudioSystem;

namespace Stellan.Beta;

/// <summary>
/// Base of the tabs with settings. Each control passes its value to the module that stores it, and then shows the stored value.
/// </summary>
public abstract class UISettingsPopupTabBase : Component
{
    /// <summary>Raised with the name of the current language.</summary>
    [Authored] public BindableEvent<string> languageNameSetter { get; } = new();

    /// <summary>Raised with the music's volume, from 0 to 1.</summary>
    [Authored] public BindableEvent<float> setMusicVolumeEvent { get; } = new();

    /// <summary>Raised with whether the music is off.</summary>
    [Authored] public BindableEvent<bool> setMusicMutedEvent { get; } = new();

    /// <summary>Raised with the volume of effects, from 0 to 1.</summary>
    [Authored] public BindableEvent<float> setSoundVolumeEvent { get; } = new();

    /// <summary>Raised with whether effects are off.</summary>
    [Authored] public BindableEvent<bool> setSoundMutedEvent { get; } = new();

    /// <summary>Raised with whether power is saved.</summary>
    [Authored] public BindableEvent<bool> setUsePowerSaverEvent { get; } = new();

    /// <summary>Raised with whether the screen saver opens by itself.</summary>
    [Authored] public BindableEvent<bool> setUseAutoScreenSaverEvent { get; } = new();

    /// <summary>Raised with whether the player wants messages at night.</summary>
    [Authored] public BindableEvent<bool> setNightPushAgreeEvent { get; } = new();

    protected static ProjectManager.PreferencesModule Module => ProjectManager.I.Preferences;

    private static MusicSettings Music => MusicManager.Instance!.Settings;

    private static SoundEffectSettings Sound => SoundEffectManager.Instance!.Settings;

    private static UISoundSettings UISound => UISoundManager.Instance!.Settings;

    public void Refresh()
    {
        UpdateLanguage();
        UpdateMusic();
        UpdateSound();
        UpdatePowerSaver();
        UpdateAutoScreenSaver();
        UpdateNightPush();
        OnRefresh();
    }

    public void SetPrevLanguage()
    {
        Localization.SetPrevLanguage();
        UpdateLanguage();
    }

    public void SetNextLanguage()
    {
        Localization.SetNextLanguage();
        UpdateLanguage();
    }

    public void OnMusicVolumeChange(float volume)
    {
        SetVolume(Music, volume);
        UpdateMusic();
    }

    public void OnMusicMutedChange(bool muted)
    {
        SetMute(Music, muted);
        UpdateMusic();
    }

    /// <summary>Sets the volume of effects and of button sounds, which are one channel to the player.</summary>
    public void OnSoundVolumeChange(float volume)
    {
        SetVolume(Sound, volume);
        SetVolume(UISound, volume);
        UpdateSound();
    }

    public void OnSoundMutedChange(bool muted)
    {
        SetMute(Sound, muted);
        SetMute(UISound, muted);
        UpdateSound();
    }

    public void OnPowerSaverToggle(bool value)
    {
        Module.UsePowerSaver = value;
        UpdatePowerSaver();
    }

    public void OnAutoScreenSaverToggle(bool value)
    {
        Module.UseAutoScreenSaver = value;
        UpdateAutoScreenSaver();
    }

    public void OpenScreenSaver() => SettingHub.I.UI.ShowScreenSaverOverlay();

    /// <summary>Sets whether the player wants messages at night. The setting changes only when the server has accepted it.</summary>
    public void OnNightPushAgreeToggle(bool value) => PlatformSettings.Active.SetNightPushAgree(value, UpdateNightPush, reply =>
    {
        SettingHub.Essential.ServerError.OpenAlert(reply, null);
        UpdateNightPush();
    });

    protected override void OnEnable() => Refresh();

    protected abstract void OnRefresh();

    /// <summary>Sets a channel's volume. Any volume above 0 also switches the channel on.</summary>
    private static void SetVolume(AbstractChannelSettings channel, float volume)
    {
        channel.Volume = volume;
        channel.Mute = volume <= 0;
    }

    private static void SetMute(AbstractChannelSettings channel, bool muted)
    {
        channel.Mute = muted;
        if (!muted) channel.Volume = channel.Volume > 0 ? channel.Volume : 1;
    }

    private void UpdateLanguage() => languageNameSetter.Invoke(Localization.Language.ToString());

    private void UpdateMusic()
    {
        setMusicVolumeEvent.Invoke(Music.Volume);
        setMusicMutedEvent.Invoke(Music.Mute);
    }

    private void UpdateSound()
    {
        setSoundVolumeEvent.Invoke(Sound.Volume);
        setSoundMutedEvent.Invoke(Sound.Mute);
    }

    private void UpdatePowerSaver() => setUsePowerSaverEvent.Invoke(Module.UsePowerSaver);

    private void UpdateAutoScreenSaver() => setUseAutoScreenSaverEvent.Invoke(Module.UseAutoScreenSaver);

    private void UpdateNightPush() => setNightPushAgreeEvent.Invoke(PlatformSettings.Active.NightPushAgreed);
}

public sealed class UISettingsPopupTabGeneral : UISettingsPopupTabBase
{
    /// <summary>Raised with whether the chat is shown at home.</summary>
    [Authored] public BindableEvent<bool> setUseChatEvent { get; } = new();

    /// <summary>Raised with whether the player is asked before spending many gems.</summary>
    [Authored] public BindableEvent<bool> setAskForGemsEvent { get; } = new();

    public void OnChatToggle(bool value)
    {
        Module.UseChat = value;
        OnRefresh();
    }

    public void OnAskForGemsToggle(bool value)
    {
        GemQuestion.IsOn = value;
        OnRefresh();
    }

    protected override void OnRefresh()
    {
        setUseChatEvent.Invoke(Module.UseChat);
        setAskForGemsEvent.Invoke(GemQuestion.IsOn);
    }
}

public sealed class UISettingsPopupTabAccount : UISettingsPopupTabBase
{
    /// <summary>Raised with whether the player has to be offered privacy options for adverts.</summary>
    [Authored] public BindableEvent<bool> isGDPREvent { get; } = new();

    /// <summary>Raised with whether no such options are required.</summary>
    [Authored] public BindableEvent<bool> isNotGDPREvent { get; } = new();

    public void OnGDPRClick() => FablewickAgreementsValidator.I.ShowPrivacyOptionsForm(static () => ProjectManager.I.Advertisement.Activate());

    protected override void OnRefresh()
    {
        bool isRequired = FablewickAgreementsValidator.I.IsPrivacyOptionsRequired();
        isGDPREvent.Invoke(isRequired);
        isNotGDPREvent.Invoke(!isRequired);
    }
}
