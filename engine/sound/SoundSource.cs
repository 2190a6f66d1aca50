namespace Engine;

/// <summary>
/// Plays one clip at a time, in real time. Whether it is playing depends only on the clip's length, not on a sound device. Hiding its
/// object stops it.
/// </summary>
public sealed class SoundSource : Component
{
    /// <summary>Most sounds at the same time. If there are more, the one that began first is silenced.</summary>
    public const int MostVoices = 24;

    /// <summary>Length, in seconds, from which a clip counts as music and is never silenced for other sounds.</summary>
    private const double MostEffectSeconds = 20;

    private static readonly List<SoundSource> Heard = [];

    private ISoundVoice? _voice;
    private double _startedAt, _pausedAt, _seconds;
    private float _volume = 1, _lastGain;
    private bool _isStarted, _isLoop;

    static SoundSource() => World.Resetting += Heard.Clear;

    /// <summary>The sound device, set by the host; null for silence.</summary>
    public static ISoundDevice? Device { get; set; }

    /// <summary>Clip that the next <see cref="Play"/> starts.</summary>
    [Authored]
    public SoundClip? Clip { get; set; }

    /// <summary>Whether the clip of the next <see cref="Play"/> starts again at its end, until it is stopped.</summary>
    [Authored]
    public bool Loops { get; set; }

    /// <summary>Volume from 0 to 1, multiplied by that of the group.</summary>
    [Authored(Min = 0, Max = 1)]
    public float Volume
    {
        get => _volume;
        set => _volume = Math.Clamp(value, 0, 1);
    }

    /// <summary>Pitch of the next <see cref="Play"/>: 2 is twice as fast and an octave higher.</summary>
    [Authored(Min = 0.25, Max = 4)]
    public float Pitch { get; set; } = 1;

    /// <summary>Mixer group that changes the volume; without one, the mixer has no effect.</summary>
    [Authored]
    public MixerGroup? Group { get; set; }

    /// <summary>Whether the clip plays each time the object is shown.</summary>
    [Authored]
    public bool PlaysWhenShown { get; set; }

    /// <summary>Whether the clip is playing. False once a clip that doesn't loop has reached its end, and while it is paused.</summary>
    public bool IsPlaying => _isStarted && !IsPaused && (_isLoop || Clock.RealSeconds < _startedAt + _seconds - 1e-6);

    /// <summary>Whether the clip is paused.</summary>
    public bool IsPaused { get; private set; }

    private float Gain => _volume * (Group?.Gain ?? 1);

    /// <summary>Plays the clip from the beginning, even if it is already playing. Does nothing on a hidden object.</summary>
    public void Play()
    {
        Stop();
        if (Clip == null || !IsActiveAndEnabled) return;
        (_isStarted, _isLoop) = (true, Loops);
        (_startedAt, _seconds) = (Clock.RealSeconds, Clip.Seconds / Pitch);
        if (Device == null || Clip.IsMissing) return;
        if (Heard.Count >= MostVoices) Heard.Find(static s => !s._isLoop && s._seconds <= MostEffectSeconds)?.Silence();
        _lastGain = Gain;
        _voice = Device.Play(Clip, Loops, _lastGain, Pitch);
        if (_voice != null) Heard.Add(this);
    }

    /// <summary>Pauses the clip until <see cref="Resume"/>.</summary>
    public void Pause()
    {
        if (!IsPlaying) return;
        (IsPaused, _pausedAt) = (true, Clock.RealSeconds);
        _voice?.SetPaused(true);
    }

    /// <summary>Continues a paused clip; plays from the beginning if there is none.</summary>
    public void Resume()
    {
        if (IsPlaying) return;
        if (!IsPaused)
        {
            Play();
            return;
        }
        IsPaused = false;
        _startedAt += Clock.RealSeconds - _pausedAt;
        _lastGain = Gain;
        _voice?.SetGain(_lastGain);
        _voice?.SetPaused(false);
    }

    public void Stop()
    {
        _isStarted = IsPaused = false;
        Silence();
    }

    protected override void OnEnable()
    {
        if (PlaysWhenShown) Play();
    }

    protected override void OnAnimate()
    {
        if (_voice == null || IsPaused) return;
        if (!IsPlaying)
        {
            // The device lags a little behind, so the voice is released without stopping it: the end of the clip is still heard.
            _voice = null;
            Heard.Remove(this);
            return;
        }
        float gain = Gain;
        if (gain == _lastGain) return;
        _lastGain = gain;
        _voice.SetGain(gain);
    }

    protected override void OnDisable() => Stop();

    private void Silence()
    {
        if (_voice == null) return;
        _voice.Stop();
        _voice = null;
        Heard.Remove(this);
    }
}
