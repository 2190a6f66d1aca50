namespace Engine;

/// <summary>One layer of one animator: its current state, how far that state's clip has run, and the next state.</summary>
internal sealed class AnimatorLayer(Animator animator, AnimationGraph.Layer graph, int index)
{
    private const int MostHops = 8;
    private const double Tolerance = 1e-6;

    private readonly StateBehaviour[]?[] _behaviours = new StateBehaviour[]?[graph.States.Length];
    private AnimationGraph.State _state = graph.States[0];
    private AnimationGraph.State? _next;
    private double _nextTime;
    private double _time;
    private bool _hasBegun, _hasEntered;

    /// <summary>
    /// The clip that is shown. It differs from the current state's clip only between the object's appearance and the first step.
    /// </summary>
    public ShownClip Shown { get; } = new(graph.States[0]);

    public AnimationStateInfo Info => new(_state.Hash, _state.Length > 0 ? (float)(_time / _state.Length) : 1, _state.Length, _state.Loops);

    public void Reset()
    {
        _state = graph.States[0];
        _next = null;
        _time = 0;
        _hasBegun = false;
        (Shown.State, Shown.Time, Shown.HasMoved) = (_state, 0, true);
    }

    public bool Play(int hash)
    {
        if (graph.Find(hash) is not { } state) return false;
        if (state == _state) _next = null;
        else if (state != _next) (_next, _nextTime) = (state, 0);
        return true;
    }

    public void Play(int hash, float time)
    {
        if (graph.Find(hash) is { } state) (_next, _nextTime) = (state, Math.Max(0, time) * state.Length);
    }

    /// <summary>Shows the state that the first step will enter, without calling its behaviours.</summary>
    public void LookAhead() => Shown.State = _next ?? FindTransition(_state.Length <= 0)?.To ?? _state;

    public void Step(double delta)
    {
        int run = animator.Run;
        double before = _time;
        var former = _state;
        _hasEntered = false;
        Advance(delta, run);
        if (run != animator.Run) return;
        Shown.HasMoved = _time != before || _state != former;
        Shown.BeginsAnew = _hasEntered && _state == former;
        (Shown.State, Shown.Time) = (_state, _state.Loops ? (float)(_time % _state.Length) : (float)_time);
    }

    private void Advance(double delta, int run)
    {
        if (_next is { } next)
        {
            _next = null;
            Enter(next, _nextTime, run);
            return;
        }
        if (!_hasBegun) Begin(run);
        double over = 0;
        bool hasEnded = HasEnded, hasRun = false;
        for (int hop = 0; hop < MostHops && run == animator.Run; hop++)
        {
            if (FindTransition(hasEnded) is { } transition)
            {
                animator.UseUpTriggers(transition);
                Enter(transition.To, over * transition.To.Source.Speed, run);
                // A state with a clip stays current for at least one step; states without a clip can be passed through within a step.
                if (_state.Length > 0) return;
                hasEnded = hasRun = true;
            }
            else if (!hasRun)
            {
                hasRun = true;
                (hasEnded, over) = RunClip(delta, _state.Source.Speed, run);
            }
            else return;
        }
    }

    private bool HasEnded => !_state.Loops && _time >= _state.Length - Tolerance;

    private AnimationGraph.Transition? FindTransition(bool hasEnded)
    {
        foreach (var transition in graph.FromAny)
        {
            bool canLead = transition.To != _state || Array.Exists(transition.Conditions, static c => c.UsesUpTrigger);
            if (canLead && (hasEnded || !transition.AtEnd) && animator.Holds(transition)) return transition;
        }
        foreach (var transition in _state.Transitions)
            if ((hasEnded || !transition.AtEnd) && animator.Holds(transition)) return transition;
        return null;
    }

    /// <summary>
    /// Advances the clip and raises its events. Returns whether the clip, or one of its loops, has ended in this step, and how many seconds
    /// ago.
    /// </summary>
    private (bool HasEnded, double Over) RunClip(double delta, double speed, int run)
    {
        double from = _time, to = from + delta * speed, length = _state.Length;
        (bool, double) result;
        if (_state.Loops)
        {
            _time = to;
            double rounds = Math.Floor((to + Tolerance) / length);
            bool hasEnded = rounds > Math.Floor((from + Tolerance) / length);
            result = (hasEnded, hasEnded ? Math.Max(0, to - rounds * length) / Math.Max(speed, Tolerance) : 0);
        }
        else
        {
            _time = Math.Min(to, length);
            result = (to >= length - Tolerance, Math.Max(0, to - length) / Math.Max(speed, Tolerance));
        }
        RaiseEvents(from, _time, run);
        if (run == animator.Run) Tell(static (b, a, state, layer) => b.OnStateUpdate(a, state, layer));
        return result;
    }

    private void Enter(AnimationGraph.State state, double time, int run)
    {
        if (_hasBegun)
        {
            Tell(static (b, a, state, layer) =>
            {
                b.OnStateExit(a, state, layer);
                b.OnStateMachineExit(a, state.NameHash);
            });
            if (run != animator.Run) return;
        }
        (_state, _hasEntered) = (state, true);
        _time = state.Loops ? time : Math.Min(time, state.Length);
        Begin(run);
    }

    private void Begin(int run)
    {
        _hasBegun = true;
        Tell(static (b, a, state, layer) =>
        {
            b.OnStateMachineEnter(a, state.NameHash);
            b.OnStateEnter(a, state, layer);
        });
        if (run == animator.Run) RaiseEvents(-1, _time, run);
    }

    /// <summary>Calls the behaviours of the current state. One that throws stops neither the others nor the state.</summary>
    private void Tell(Action<StateBehaviour, Animator, AnimationStateInfo, int> callback)
    {
        int run = animator.Run;
        var info = Info;
        foreach (var behaviour in BehavioursOf(_state))
        {
            try
            {
                callback(behaviour, animator, info, index);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"{animator}, state {_state.Source.Name}");
            }
            if (run != animator.Run) return;
        }
    }

    /// <summary>
    /// Raises the events later than <paramref name="after"/> and up to <paramref name="until"/>, both in seconds. A looping clip raises its
    /// events in every loop.
    /// </summary>
    private void RaiseEvents(double after, double until, int run)
    {
        var events = _state.Events;
        if (events.Length == 0) return;
        double length = _state.Loops ? _state.Length : 0;
        double start = length > 0 ? Math.Floor(Math.Max(0, after) / length) * length : 0;
        do
        {
            foreach (var e in events)
            {
                if (start + e.At <= after + Tolerance || start + e.At > until + Tolerance) continue;
                AnimationCall.Send(animator.Owner, e.Method, e.Text);
                if (run != animator.Run) return;
            }
            start += length;
        }
        while (length > 0 && start <= until + Tolerance);
    }

    private StateBehaviour[] BehavioursOf(AnimationGraph.State state)
    {
        if (state.Source.Behaviours.Count == 0) return [];
        return _behaviours[Array.IndexOf(graph.States, state)] ??= state.Source.Behaviours.Select(static b => b.Copy()).ToArray();
    }
}
