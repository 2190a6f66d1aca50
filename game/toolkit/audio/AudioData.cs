using AbstractAsset = Corvane.EngineTools.Assets.AbstractAsset;

namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>A music track, a sound effect or a sound of the interface.</summary>
public sealed class AudioData : AbstractAsset
{
    /// <summary>Sound file to play.</summary>
    [Authored(Required = true)] public SoundClip clip;

    /// <summary>Whether the sound starts again at its end.</summary>
    [Authored] public bool isLoop;

    /// <summary>Volume of the sound relative to others.</summary>
    [Authored(Min = 0, Max = 1)] public float volume = 1;

    /// <summary>Track that follows at the end; none when left out.</summary>
    [Authored] public AudioData? next;

    /// <summary>For a track, seconds of silence before the next one. For an effect, seconds in which it isn't started again.</summary>
    [Authored(Min = 0)] public float rest;
}
