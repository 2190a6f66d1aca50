namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>Plays one sound effect, then returns to the manager's pool.</summary>
public sealed class SoundEffectAgent : Component
{
    /// <summary>Source through which the effect is played.</summary>
    [Authored(Required = true)] public SoundSource source;

    /// <summary>Client whose effect is played; null for an effect without a client.</summary>
    internal SoundEffectClient? Client { get; set; }

    /// <summary>Whether the agent is in use rather than in the pool.</summary>
    internal bool IsTaken { get; set; }

    public Transform Pivot => Transform;

    public void Play(AudioData data, float pitch = 1, float volume = 1)
    {
        (source.Clip, source.Loops, source.Volume, source.Pitch) = (data.clip, data.isLoop, data.volume * volume, pitch);
        source.Play();
    }

    public void Stop()
    {
        source.Stop();
        source.Clip = null;
    }

    /// <summary>Moves the agent, if its object has the given number.</summary>
    public void Reposition(int instanceId, Vector3 position, Quaternion rotation)
    {
        if (instanceId == Owner.Number) (Pivot.WorldPosition, Pivot.WorldRotation) = (position, rotation);
    }

    /// <summary>Stops the effect, if the agent's object has the given number.</summary>
    public void Dispose(int instanceId)
    {
        if (instanceId != Owner.Number) return;
        Stop();
        SoundEffectManager.Instance?.Stop(this);
    }

    protected override void OnLateFrame()
    {
        if (!source.IsPlaying) SoundEffectManager.Instance?.Stop(this);
    }
}
