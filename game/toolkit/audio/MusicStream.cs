namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>One track. Faded out it is stopped, so it begins anew the next time.</summary>
public sealed class MusicStream : Component
{
    /// <summary>What it is heard through.</summary>
    [Authored(Required = true)] public SoundSource? source;

    /// <summary>Heard, or about to be.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The highest one is heard.</summary>
    public int Priority { get; private set; }

    public AudioData? TrackData { get; private set; }

    public void Initialize(int priority, AudioData track)
    {
        (Priority, TrackData) = (priority, track);
        (source!.Clip, source.Loops) = (track.clip, track.isLoop);
    }

    public void UpdatePriority(int priority) => Priority = priority;

    public void FadeIn(float fadeInSpeed)
    {
        IsPlaying = true;
        StopRoutines();
        if (!source!.IsPlaying)
        {
            source.Volume = fadeInSpeed > 0 ? 0 : 1;
            source.Play();
        }
        if (fadeInSpeed > 0) StartRoutine(Rise(fadeInSpeed));
        else source.Volume = 1;
    }

    public void FadeOut(float fadeOutSpeed)
    {
        IsPlaying = false;
        StopRoutines();
        if (!source!.IsPlaying) return;
        if (fadeOutSpeed > 0) StartRoutine(Sink(fadeOutSpeed));
        else source.Stop();
    }

    /// <summary>Fades out and ends the stream.</summary>
    public void Stop(float fadeOutSpeed)
    {
        IsPlaying = false;
        StopRoutines();
        if (source!.IsPlaying && fadeOutSpeed > 0)
        {
            StartRoutine(SinkAndEnd(fadeOutSpeed));
            return;
        }
        source.Stop();
        Owner.Destroy();
    }

    private IEnumerator<Wait?> Rise(float speed)
    {
        while (source!.Volume < 1)
        {
            source.Volume += Clock.Delta * speed;
            yield return null;
        }
    }

    private IEnumerator<Wait?> Sink(float speed)
    {
        while (source!.Volume > 0)
        {
            source.Volume -= Clock.Delta * speed;
            yield return null;
        }
        source.Stop();
    }

    private IEnumerator<Wait?> SinkAndEnd(float speed)
    {
        yield return Wait.For(Sink(speed));
        Owner.Destroy();
    }
}
