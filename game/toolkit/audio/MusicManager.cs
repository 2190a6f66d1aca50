namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>
/// Plays the track that was requested last. When it is stopped, the previous one returns. A track that is played again continues where it
/// was. Speeds of fades are parts of the full volume per second of game time; 0 is no fade.
/// </summary>
public sealed class MusicManager : AbstractAudioManager<MusicManager, MusicSettings>
{
    private readonly List<MusicStream> _streamList = [], _resting = [];
    private int _priorityBuffer = -1;

    public void Play(AudioData track) => Play(track, Settings.DefaultCrossFadeSpeed);

    public void Play(AudioData track, float crossFadeSpeed)
    {
        _priorityBuffer++;
        if (StreamOf(track) is { } stream)
        {
            stream.UpdatePriority(_priorityBuffer);
        }
        else
        {
            stream = _resting.Find(s => s.TrackData == track);
            if (stream == null)
            {
                stream = Settings.StreamTemplate.Copy(Owner);
                stream.Initialize(_priorityBuffer, track);
            }
            stream.UpdatePriority(_priorityBuffer);
            _resting.Remove(stream);
            _streamList.Add(stream);
        }
        Play(crossFadeSpeed);
    }

    /// <summary>Plays the latest track again.</summary>
    public void Play() => Play(Settings.DefaultCrossFadeSpeed);

    public void Play(float crossFadeSpeed)
    {
        if (_streamList.Count == 0) return;
        _streamList.Sort(static (a, b) => a.Priority.CompareTo(b.Priority));
        for (int i = 0; i < _streamList.Count - 1; i++) _streamList[i].FadeOut(crossFadeSpeed);
        _streamList[^1].FadeIn(crossFadeSpeed);
    }

    public void Stop(AudioData track) => Stop(track, Settings.DefaultCrossFadeSpeed);

    /// <summary>Stops a track. It doesn't return when later tracks are stopped.</summary>
    public void Stop(AudioData track, float crossFadeSpeed)
    {
        if (StreamOf(track) is { } stream)
        {
            _streamList.Remove(stream);
            _resting.Add(stream);
            stream.FadeOut(crossFadeSpeed);
        }
        Play(crossFadeSpeed);
    }

    /// <summary>Fades out all tracks but keeps them, so that <see cref="Play()"/> can bring the latest one back.</summary>
    public void Stop() => Stop(Settings.DefaultCrossFadeSpeed);

    public void Stop(float dissolveSpeed)
    {
        foreach (var stream in _streamList) stream.FadeOut(dissolveSpeed);
    }

    private MusicStream? StreamOf(AudioData track) => _streamList.Find(s => s.TrackData == track);
}
