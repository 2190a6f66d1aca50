namespace Engine;

/// <summary>What makes sounds heard. The host brings one; without it everything runs on in silence.</summary>
public interface ISoundDevice
{
    /// <summary>Begins to play. Null when the device can't take another one.</summary>
    ISoundVoice? Play(SoundClip clip, bool loops, float gain);
}

/// <summary>One sound that is being heard. It ends by itself after its clip, unless that loops.</summary>
public interface ISoundVoice
{
    void SetGain(float gain);

    void Stop();
}
