namespace Engine;

/// <summary>
/// Plays one clip at a time, in real time. Whether it plays follows from the clip's length alone, with or without a
/// device. Hiding its object stops it.
/// </summary>
public sealed class SoundSource : Component
{
    /// <summary>Beyond so many sounds at once, the one that began first falls silent.</summary>
    public const int MostVoices = 24;

    /// <summary>What lasts longer is music, and is never silenced for others.</summary>
    private const double MostEffectSeconds = 20;

    private static readonly List<SoundSource> Heard = [];

    private ISoundVoice? _voice;
    private double _startedAt, _pausedAt, _seconds;
    private float _volume = 1, _lastGain;
    private bool _isStarted;

    static SoundSource() => World.Resetting += Heard.Clear;

    /// <summary>Set by the host; null is silence.</summary>
    public static ISoundDevice? Device { get; set; }

    /// <summary>What the next <see cref="Play"/> starts.</summary>
    [Authored]
    public SoundClip? Clip { get; set; }

    /// <summary>Starts again at its end, until it is stopped.</summary>
    [Authored]
    public bool Loops { get; set; }

    /// <summary>From 0 to 1, before the group's loudness.</summary>
    [Authored(Min = 0, Max = 1)]
    public float Volume
    {
        get => _volume;
        set => _volume = Math.Clamp(value, 0, 1);
    }

    /// <summary>What the next <see cref="Play"/> starts at: 2 is twice as fast, an octave higher.</summary>
    [Authored(Min = 0.25, Max = 4)]
    public float Pitch { get; set; } = 1;

    /// <summary>Null plays past the mixer.</summary>
    [Authored]
    public MixerGroup? Group { get; set; }

    /// <summary>Plays at every showing of the object.</summary>
    [Authored]
    public bool PlaysWhenShown { get; set; }

    /// <summary>False once a clip that doesn't loop has reached its end, and while it holds still.</summary>
    public bool IsPlaying => _isStarted && !IsPaused && (Loops || Clock.RealSeconds < _startedAt + _seconds - 1e-6);

    /// <summary>It waits in the middle of its clip.</summary>
    public bool IsPaused { get; private set; }

    private float Gain => _volume * (Group?.Gain ?? 1);

    /// <summary>From the beginning, also when it plays already. Ignored on a hidden object.</summary>
    public void Play()
    {
        Stop();
        if (Clip == null || !IsActiveAndEnabled) return;
        _isStarted = true;
        (_startedAt, _seconds) = (Clock.RealSeconds, Clip.Seconds / Pitch);
        if (Device == null || Clip.IsMissing) return;
        if (Heard.Count >= MostVoices) Heard.Find(static s => !s.Loops && s._seconds <= MostEffectSeconds)?.Silence();
        _lastGain = Gain;
        _voice = Device.Play(Clip, Loops, _lastGain, Pitch);
        if (_voice != null) Heard.Add(this);
    }

    /// <summary>Holds still until it is resumed.</summary>
    public void Pause()
    {
        if (!IsPlaying) return;
        (IsPaused, _pausedAt) = (true, Clock.RealSeconds);
        _voice?.SetPaused(true);
    }

    /// <summary>Goes on where it was paused; begins anew where there is nothing to go on with.</summary>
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
            // The device is a little behind: its last tones are let through.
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
