namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>Plays one track and the tracks that follow it. Fading out pauses the track; the next fade-in continues it.</summary>
public sealed class MusicStream : Component
{
    /// <summary>Source through which the track is played.</summary>
    [Authored(Required = true)] public SoundSource source;

    private AudioData? _piece;
    private float _rested;
    private bool _hasBegun;

    /// <summary>Whether the track is audible or about to be.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Priority of the track; the one with the highest priority is played.</summary>
    public int Priority { get; private set; }

    public AudioData? TrackData { get; private set; }

    /// <summary>Whether a track has ended and the next one hasn't started yet.</summary>
    private bool Rests => _hasBegun && !source.IsPlaying && !source.IsPaused && _piece?.next != null;

    public void Initialize(int priority, AudioData track)
    {
        (Priority, TrackData) = (priority, track);
        Take(track);
    }

    public void UpdatePriority(int priority) => Priority = priority;

    public void FadeIn(float fadeInSpeed)
    {
        IsPlaying = true;
        StopRoutines();
        if (!source.IsPlaying)
        {
            source.Volume = fadeInSpeed > 0 ? 0 : _piece!.volume;
            // If another track interrupted the silence between two tracks, the silence continues; the ended track doesn't start again.
            if (!Rests) source.Resume();
            _hasBegun = true;
        }
        if (fadeInSpeed > 0) StartRoutine(Rise(fadeInSpeed));
        else source.Volume = _piece!.volume;
    }

    public void FadeOut(float fadeOutSpeed)
    {
        IsPlaying = false;
        StopRoutines();
        if (!source.IsPlaying) return;
        if (fadeOutSpeed > 0) StartRoutine(Sink(fadeOutSpeed));
        else source.Pause();
    }

    /// <summary>Starts the next track after the silence.</summary>
    protected override void OnFrame()
    {
        if (!IsPlaying || !Rests || (_rested += Clock.Delta) < _piece!.rest) return;
        Take(_piece.next!);
        source.Play();
        _hasBegun = true;
    }

    private void Take(AudioData piece)
    {
        (_piece, _rested, _hasBegun) = (piece, 0, false);
        (source.Clip, source.Loops) = (piece.clip, piece.isLoop);
        if (IsPlaying) source.Volume = piece.volume;
    }

    private IEnumerator<Wait?> Rise(float speed)
    {
        while (source.Volume < _piece!.volume)
        {
            source.Volume += Clock.Delta * speed;
            yield return null;
        }
    }

    private IEnumerator<Wait?> Sink(float speed)
    {
        while (source.Volume > 0)
        {
            source.Volume -= Clock.Delta * speed;
            yield return null;
        }
        source.Pause();
    }
}
