namespace Engine;

/// <summary>Plays sounds. The host provides the device; without one, the game runs silently.</summary>
public interface ISoundDevice
{
    /// <summary>
    /// Starts a clip. A pitch of 2 is twice as fast and an octave higher. Returns null if the device can't play another sound.
    /// </summary>
    ISoundVoice? Play(SoundClip clip, bool loops, float gain, float pitch);
}

/// <summary>A sound that is being played. It ends by itself after its clip, unless it loops.</summary>
public interface ISoundVoice
{
    void SetGain(float gain);

    /// <summary>Pauses the sound, or continues it where it was paused.</summary>
    void SetPaused(bool isPaused);

    void Stop();
}
