using AbstractAsset = Corvane.EngineTools.Assets.AbstractAsset;

namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>A track, an effect or a sound of the interface.</summary>
public sealed class AudioData : AbstractAsset
{
    /// <summary>What is heard.</summary>
    [Authored(Required = true)] public SoundClip? clip;

    /// <summary>Begins anew at its end.</summary>
    [Authored] public bool isLoop;
}
