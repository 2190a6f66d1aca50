namespace Engine;

/// <summary>
/// Plays one long clip when code asks for it, for example an intro. Tracks show and move the objects below; events call the components on
/// the timeline's own object.
/// </summary>
public sealed class Timeline : Component
{
    private AnimatorPose? _pose;
    private ShownClip? _shown;
    private double _time;

    /// <summary>Clip to play. Another one begins at its start.</summary>
    [Authored(Required = true)]
    public AnimationClip? Clip
    {
        get;
        set
        {
            if (field == value) return;
            _pose?.Rest();
            (field, _pose, _time) = (value, null, 0);
        }
    }

    /// <summary>Raised after the last moment of the clip has been shown, but not by <see cref="Stop"/>.</summary>
    [Authored]
    public BindableEvent OnClosed { get; } = new();

    public bool IsPlaying { get; private set; }

    /// <summary>
    /// Current time in seconds from the clip's beginning. Setting it shows that moment at once and skips the events in between.
    /// </summary>
    public double Time
    {
        get => _time;
        set
        {
            _time = Math.Clamp(value, 0, Clip?.Length ?? 0);
            Show();
        }
    }

    /// <summary>Continues from the current time, or starts from the beginning when the clip has ended.</summary>
    public void Play()
    {
        if (Clip == null || !Owner.IsActive) return;
        IsPlaying = true;
        if (_time >= Clip.Length) _time = 0;
        Show();
    }

    /// <summary>Pauses at the current time.</summary>
    public void Stop() => IsPlaying = false;

    protected override void OnAnimate()
    {
        if (!IsPlaying || Clip == null || Clock.Delta <= 0) return;
        double before = _time;
        _time = Math.Min(_time + Clock.Delta, Clip.Length);
        Show();
        double until = _time;
        foreach (var e in _shown!.State.Events)
        {
            // An event at 0 belongs to the first step.
            if (e.At > until || (e.At <= before && (e.At > 0 || before > 0))) continue;
            AnimationCall.Send(Owner, e.Method, e.Text);
            if (!IsPlaying || _time != until) return;
        }
        if (until < Clip.Length) return;
        IsPlaying = false;
        OnClosed.Invoke();
    }

    /// <summary>Returns everything that the clip has moved to where it was, so that the next play starts at the beginning.</summary>
    protected override void OnDisable()
    {
        IsPlaying = false;
        _time = 0;
        _pose?.Rest();
    }

    private void Show()
    {
        if (Clip == null || !Owner.IsActive) return;
        if (_pose == null)
        {
            var graph = new AnimationController { Id = Clip.Id, Layers = [new() { States = [new() { Name = Clip.Id, Clip = Clip }] }] }.Graph;
            _shown = new ShownClip(graph.Layers[0].States[0]);
            _pose = new AnimatorPose(Owner, graph, [_shown]);
        }
        _shown!.Time = (float)_time;
        _pose.Apply();
    }
}
