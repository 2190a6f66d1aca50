namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>One effect being heard. It goes back by itself at its end.</summary>
public sealed class SoundEffectAgent : Component
{
    /// <summary>What it is heard through.</summary>
    [Authored(Required = true)] public SoundSource? source;

    /// <summary>Whose sound it plays; null while it is idle.</summary>
    internal SoundEffectClient? Client { get; set; }

    public Transform Pivot => Transform;

    public void Play(AudioData data)
    {
        (source!.Clip, source.Loops) = (data.clip, data.isLoop);
        source.Play();
    }

    public void Stop()
    {
        source!.Stop();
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
        if (!source!.IsPlaying) SoundEffectManager.Instance?.Stop(this);
    }
}
