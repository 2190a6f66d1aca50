using AbstractAsset = Corvane.EngineTools.Assets.AbstractAsset;

namespace Corvane.EngineTools.SimpleAudioSystem;

public static class AudioMixerExtensions
{
    private const float Least = 0.0001f;

    /// <summary>From 0, silent, to 1.</summary>
    public static void SetVolume(this SoundMixer mixer, string volumeName, float volume) =>
        mixer.Set(volumeName, 20 * MathF.Log10(Math.Clamp(volume, Least, 1)));

    public static float GetVolume(this SoundMixer mixer, string volumeName) => mixer.TryGet(volumeName, out float decibels) ? MathF.Pow(10, decibels / 20) : 1;
}

/// <summary>
/// One channel's loudness. It lives among the device's preferences and drives one parameter of the mixer. Muting keeps
/// the last volume for later.
/// </summary>
public abstract class AbstractChannelSettings : AbstractAsset
{
    /// <summary>The part of the mixer through which it is heard.</summary>
    [Authored] public MixerGroup mixerGroup;

    /// <summary>The mixer's parameter in decibels.</summary>
    [Authored] public string volumeName;

    /// <summary>Counts until the player has chosen a volume.</summary>
    [Authored(Min = 0, Max = 1)] public float initialVolume = 0.75f;

    /// <summary>The preference that says whether it is muted.</summary>
    [Authored] public string muteKey;

    /// <summary>The preference with the volume.</summary>
    [Authored] public string volumeKey;

    /// <summary>The preference with the volume to come back to.</summary>
    [Authored] public string lastVolumeKey;

    protected AbstractChannelSettings(string group, string preference)
    {
        mixerGroup = MixerGroup.Find(group);
        volumeName = group + ".Volume";
        (muteKey, volumeKey, lastVolumeKey) = (preference + ".Mute", preference + ".Volume", preference + ".LastVolume");
    }

    public MixerGroup MixerGroup => mixerGroup;

    /// <summary>From 0 to 1. A muted channel is heard again when it is set, but still counts as muted.</summary>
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

    /// <summary>Restores what the player chose; a muted channel keeps the volume to come back to. On a new device the mute switch brings the channel to its full volume.</summary>
    public virtual void Initialize()
    {
        Mute = Mute;
        if (!Mute) Volume = Volume;
    }
}

public sealed class MasterAudioSettings() : AbstractChannelSettings("Master", "MasterAudio")
{
    /// <summary>The other way round than in the channels: a new device starts at the initial volume.</summary>
    public override void Initialize()
    {
        if (!Mute) Volume = Volume;
        Mute = Mute;
    }
}

public sealed class MusicSettings() : AbstractChannelSettings("Music", "Music")
{
    /// <summary>Plays one track.</summary>
    [Authored(Required = true)] public MusicStream streamTemplate;

    /// <summary>How fast tracks come and go: part of the full volume a second.</summary>
    [Authored] public float defaultCrossFadeSpeed = 0.5f;

    public MusicStream StreamTemplate => streamTemplate;

    public float DefaultCrossFadeSpeed => defaultCrossFadeSpeed;
}

public sealed class SoundEffectSettings() : AbstractChannelSettings("Sound", "SoundEffect")
{
    /// <summary>A copy of it plays each effect, and is used again.</summary>
    [Authored(Required = true)] public SoundEffectAgent agentTemplate;

    /// <summary>Effects sound from where their objects are.</summary>
    [Authored] public bool allowAgentFollowing;

    /// <summary>Seconds in which the same clip is not started again.</summary>
    [Authored(Min = 0)] public float overlapThreshold = 0.25f;

    public SoundEffectAgent AgentTemplate => agentTemplate;

    public bool AllowAgentFollowing => allowAgentFollowing;

    public float OverlapThreshold => overlapThreshold;
}

public sealed class UISoundSettings() : AbstractChannelSettings("UI", "UISound");
