namespace Engine;

/// <summary>What makes sounds heard. The host brings one; without it everything runs on in silence.</summary>
public interface ISoundDevice
{
    /// <summary>Begins to play; at a pitch of 2 twice as fast and an octave higher. Null when the device can't take another one.</summary>
    ISoundVoice? Play(SoundClip clip, bool loops, float gain, float pitch);
}

/// <summary>One sound that is being heard. It ends by itself after its clip, unless that loops.</summary>
public interface ISoundVoice
{
    void SetGain(float gain);

    /// <summary>Holds still, and goes on from there.</summary>
    void SetPaused(bool isPaused);

    void Stop();
}
