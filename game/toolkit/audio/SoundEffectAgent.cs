namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>One effect being heard. It goes back by itself at its end.</summary>
public sealed class SoundEffectAgent : Component
{
    /// <summary>What it is heard through.</summary>
    [Authored(Required = true)] public SoundSource source;

    /// <summary>Whose sound it plays, where there is someone.</summary>
    internal SoundEffectClient? Client { get; set; }

    /// <summary>It plays, and is not back yet.</summary>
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

    /// <summary>Only for the agent whose object has that number.</summary>
    public void Reposition(int instanceId, Vector3 position, Quaternion rotation)
    {
        if (instanceId == Owner.Number) (Pivot.WorldPosition, Pivot.WorldRotation) = (position, rotation);
    }

    /// <summary>Only for the agent whose object has that number.</summary>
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
