using Corvane.EngineTools.SimpleAudioSystem;

namespace Stellan.Beta;

/// <summary>A tab of settings. Each control writes to whoever keeps its value, and is then drawn from there.</summary>
public abstract class UISettingsPopupTabBase : Component
{
    /// <summary>Gets the name of the language that is spoken now.</summary>
    [Authored] public BindableEvent<string> languageNameSetter { get; } = new();

    /// <summary>Gets the music's volume, from 0 to 1.</summary>
    [Authored] public BindableEvent<float> setMusicVolumeEvent { get; } = new();

    /// <summary>Gets whether the music is off.</summary>
    [Authored] public BindableEvent<bool> setMusicMutedEvent { get; } = new();

    /// <summary>Gets the volume of effects, from 0 to 1.</summary>
    [Authored] public BindableEvent<float> setSoundVolumeEvent { get; } = new();

    /// <summary>Gets whether effects are off.</summary>
    [Authored] public BindableEvent<bool> setSoundMutedEvent { get; } = new();

    /// <summary>Gets whether power is saved.</summary>
    [Authored] public BindableEvent<bool> setUsePowerSaverEvent { get; } = new();

    /// <summary>Gets whether the screen saver opens by itself.</summary>
    [Authored] public BindableEvent<bool> setUseAutoScreenSaverEvent { get; } = new();

    /// <summary>Gets whether the player wants news at night.</summary>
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

    /// <summary>Effects and the sounds of buttons are one channel to the player.</summary>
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

    /// <summary>Counts once the server knows it.</summary>
    public void OnNightPushAgreeToggle(bool value) => PlatformSettings.Active.SetNightPushAgree(value, UpdateNightPush, reply =>
    {
        SettingHub.Essential.ServerError.OpenAlert(reply, null);
        UpdateNightPush();
    });

    protected override void OnEnable() => Refresh();

    protected abstract void OnRefresh();

    /// <summary>A volume above 0 is heard, whatever the switch said before.</summary>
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
    /// <summary>Gets whether the chat is shown at home.</summary>
    [Authored] public BindableEvent<bool> setUseChatEvent { get; } = new();

    /// <summary>Gets whether the player is asked before many gems go.</summary>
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
    /// <summary>Gets whether the player has a say in which adverts come.</summary>
    [Authored] public BindableEvent<bool> isGDPREvent { get; } = new();

    /// <summary>Gets true where the law asks for no such consent.</summary>
    [Authored] public BindableEvent<bool> isNotGDPREvent { get; } = new();

    public void OnGDPRClick() => FablewickAgreementsValidator.I.ShowPrivacyOptionsForm(static () => ProjectManager.I.Advertisement.Activate());

    protected override void OnRefresh()
    {
        bool isRequired = FablewickAgreementsValidator.I.IsPrivacyOptionsRequired();
        isGDPREvent.Invoke(isRequired);
        isNotGDPREvent.Invoke(!isRequired);
    }
}
