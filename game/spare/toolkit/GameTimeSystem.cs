namespace Corvane.EngineTools.GameTimeSystem;

/// <summary>Shows a number of seconds as a time.</summary>
public class GameClock : Component
{
    private static readonly int Hours = Animator.HashOf("Hours"), Minutes = Animator.HashOf("Minutes"), Seconds = Animator.HashOf("Seconds"), Milliseconds = Animator.HashOf("Milliseconds");

    /// <summary>Shows the time.</summary>
    [Authored] public Label? label;

    /// <summary>Format of the time. Hours, minutes and seconds are shown if it is left out.</summary>
    [Authored] public string timeSpanFormat = "mm':'ss";

    /// <summary>Whether the format is the key of a text.</summary>
    [Authored] public bool timeSpanFormatIsLocalizationKey;

    /// <summary>Receives hours, minutes, seconds and milliseconds as parameters.</summary>
    [Authored] public Animator? animator;

    /// <summary>Raised when another time is shown.</summary>
    [Authored] public BindableEvent onUpdateEvent { get; } = new();

    public void SetClock(long seconds)
    {
        SetLabel(seconds);
        SetAnimator(seconds);
        OnSetClock(seconds);
    }

    public virtual void SetLabel(long seconds)
    {
        if (label == null) return;
        string format = timeSpanFormatIsLocalizationKey ? Localization.Get(timeSpanFormat) : timeSpanFormat;
        label.Text = TimeSpan.FromSeconds(seconds).ToString(format == "" ? "c" : format, CultureInfo.InvariantCulture);
    }

    public virtual void SetAnimator(long seconds)
    {
        if (animator == null) return;
        var time = TimeSpan.FromSeconds(seconds);
        animator.SetInt(Hours, time.Hours);
        animator.SetInt(Minutes, time.Minutes);
        animator.SetInt(Seconds, time.Seconds);
        animator.SetInt(Milliseconds, time.Milliseconds);
    }

    protected virtual void OnSetClock(long seconds) => onUpdateEvent.Invoke();

    protected override void OnEnable() => SetClock(0);
}

/// <summary>Counts down from a time limit, in real time, as soon as its provider plays.</summary>
public sealed class GameTimer : GameClock
{
    private static readonly int HurryUp = Animator.HashOf("HurryUp");

    /// <summary>Number of remaining seconds below which the timer signals to hurry.</summary>
    [Authored] public float hurryUpOnSeconds;

    private IGameTimerProvider? _provider;
    private int _timeLimit;
    private bool _isLive;
    private double _startedAt;

    /// <summary>Raised when a new limit is set.</summary>
    [Authored] public BindableEvent onInitializeEvent { get; } = new();

    /// <summary>Raised when the countdown begins.</summary>
    [Authored] public BindableEvent onStartEvent { get; } = new();

    /// <summary>Raised when little time is left.</summary>
    [Authored] public BindableEvent onHurryUpEvent { get; } = new();

    /// <summary>Raised when the time is over.</summary>
    [Authored] public BindableEvent onEndEvent { get; } = new();

    public float TimeElapsed { get; private set; }
    public float TimeRemaining { get; private set; }

    public void Initialize(IGameTimerProvider provider)
    {
        _provider = provider;
        (_timeLimit, _isLive) = (provider.TimeLimit, false);
        (TimeElapsed, TimeRemaining) = (0, _timeLimit);
        SetClock(_timeLimit);
        onInitializeEvent.Invoke();
    }

    /// <summary>Stops the countdown. The last time remains visible.</summary>
    public void Stop() => _provider = null;

    protected override void OnLateFrame()
    {
        if (_provider is not { } provider) return;
        if (!_isLive)
        {
            if (!provider.IsPlaying()) return;
            _isLive = true;
            _startedAt = Clock.RealSeconds;
            onStartEvent.Invoke();
        }
        if (_timeLimit < 1) return;
        if (TimeRemaining > 0)
        {
            TimeElapsed = (float)(Clock.RealSeconds - _startedAt);
            TimeRemaining = _timeLimit - TimeElapsed;
            SetClock((long)TimeRemaining);
            return;
        }
        (TimeElapsed, TimeRemaining) = (_timeLimit, 0);
        SetClock(0);
        _provider = null;
        onEndEvent.Invoke();
    }

    protected override void OnSetClock(long seconds)
    {
        base.OnSetClock(seconds);
        if (animator == null) return;
        bool hurries = TimeRemaining < hurryUpOnSeconds;
        if (hurries == animator.GetBool(HurryUp)) return;
        animator.SetBool(HurryUp, hurries);
        if (hurries) onHurryUpEvent.Invoke();
    }
}
