using AbstractAsset = Corvane.EngineTools.Assets.AbstractAsset;

namespace Corvane.EngineTools.SimpleAudioSystem;

public static class AudioMixerExtensions
{
    private const float Least = 0.0001f;

    /// <summary>Sets a volume between 0 (silent) and 1.</summary>
    public static void SetVolume(this SoundMixer mixer, string volumeName, float volume) =>
        mixer.Set(volumeName, 20 * MathF.Log10(Math.Clamp(volume, Least, 1)));

    public static float GetVolume(this SoundMixer mixer, string volumeName) => mixer.TryGet(volumeName, out float decibels) ? MathF.Pow(10, decibels / 20) : 1;
}

/// <summary>
/// The volume of one audio channel. It is stored in the device's preferences and controls a parameter of the mixer. Muting keeps the last
/// volume for later.
/// </summary>
public abstract class AbstractChannelSettings : AbstractAsset
{
    /// <summary>Mixer group through which the channel is played.</summary>
    [Authored] public MixerGroup mixerGroup;

    /// <summary>Name of the mixer's volume parameter, which is in decibels.</summary>
    [Authored] public string volumeName;

    /// <summary>Volume until the player has chosen one.</summary>
    [Authored(Min = 0, Max = 1)] public float initialVolume = 0.75f;

    /// <summary>Key of the preference that stores whether the channel is muted.</summary>
    [Authored] public string muteKey;

    /// <summary>Key of the preference that stores the volume.</summary>
    [Authored] public string volumeKey;

    /// <summary>Key of the preference that stores the volume to return to after muting.</summary>
    [Authored] public string lastVolumeKey;

    protected AbstractChannelSettings(string group, string preference)
    {
        mixerGroup = MixerGroup.Find(group);
        volumeName = group + ".Volume";
        (muteKey, volumeKey, lastVolumeKey) = (preference + ".Mute", preference + ".Volume", preference + ".LastVolume");
    }

    public MixerGroup MixerGroup => mixerGroup;

    /// <summary>Volume between 0 and 1. Setting it makes a muted channel audible, but <see cref="Mute"/> stays true.</summary>
    public float Volume
    {
        get => Preferences.GetFloat(volumeKey, initialVolume);
        set
        {
            mixerGroup.Mixer.SetVolume(volumeName, value);
            Preferences.SetFloat(volumeKey, value);
            LastVolume = value;
        }
    }

    public float LastVolume
    {
        get => Preferences.GetFloat(lastVolumeKey, 1);
        set => Preferences.SetFloat(lastVolumeKey, value);
    }

    public bool Mute
    {
        get => Preferences.GetInt(muteKey) > 0;
        set
        {
            Preferences.SetInt(muteKey, value ? 1 : 0);
            float volume = value ? 0 : LastVolume;
            mixerGroup.Mixer.SetVolume(volumeName, volume);
            Preferences.SetFloat(volumeKey, volume);
        }
    }

    /// <summary>
    /// Restores the player's settings. A muted channel keeps the volume to return to. On a new device, the channel gets its full volume,
    /// because restoring the mute state applies the last volume, which is 1 by default.
    /// </summary>
    public virtual void Initialize()
    {
        Mute = Mute;
        if (!Mute) Volume = Volume;
    }
}

public sealed class MasterAudioSettings() : AbstractChannelSettings("Master", "MasterAudio")
{
    /// <summary>
    /// Restores the volume before the mute state, unlike the other channels, so that a new device starts with the initial volume.
    /// </summary>
    public override void Initialize()
    {
        if (!Mute) Volume = Volume;
        Mute = Mute;
    }
}

public sealed class MusicSettings() : AbstractChannelSettings("Music", "Music")
{
    /// <summary>Template of the stream that plays one track.</summary>
    [Authored(Required = true)] public MusicStream streamTemplate;

    /// <summary>Speed of fades between tracks, as a part of the full volume per second.</summary>
    [Authored] public float defaultCrossFadeSpeed = 0.5f;

    public MusicStream StreamTemplate => streamTemplate;

    public float DefaultCrossFadeSpeed => defaultCrossFadeSpeed;
}

public sealed class SoundEffectSettings() : AbstractChannelSettings("Sound", "SoundEffect")
{
    /// <summary>Template of the agents that play one effect each. Agents are reused.</summary>
    [Authored(Required = true)] public SoundEffectAgent agentTemplate;

    /// <summary>Whether effects are heard from the positions of their objects.</summary>
    [Authored] public bool allowAgentFollowing;

    /// <summary>Seconds in which the same clip isn't started again.</summary>
    [Authored(Min = 0)] public float overlapThreshold = 0.25f;

    public SoundEffectAgent AgentTemplate => agentTemplate;

    public bool AllowAgentFollowing => allowAgentFollowing;

    public float OverlapThreshold => overlapThreshold;
}

public sealed class UISoundSettings() : AbstractChannelSettings("UI", "UISound");
