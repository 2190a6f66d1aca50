using AbstractAsset = Corvane.EngineTools.Assets.AbstractAsset;

namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>A track, an effect or a sound of the interface.</summary>
public sealed class AudioData : AbstractAsset
{
    /// <summary>The sound file that is played.</summary>
    [Authored(Required = true)] public SoundClip clip;

    /// <summary>Begins anew at its end.</summary>
    [Authored] public bool isLoop;

    /// <summary>Loudness beside others.</summary>
    [Authored(Min = 0, Max = 1)] public float volume = 1;

    /// <summary>Follows a track that has ended.</summary>
    [Authored] public AudioData? next;

    /// <summary>Seconds of silence before the next track. An effect isn't started again within so many.</summary>
    [Authored(Min = 0)] public float rest;
}
