namespace Engine;

/// <summary>One layer of one animator: which state it is in, how far its clip has run, where it goes next.</summary>
internal sealed class AnimatorLayer(Animator animator, AnimationGraph.Layer graph, int index)
{
    private const int MostHops = 8;
    private const double Tolerance = 1e-6;

    private readonly StateBehaviour[]?[] _behaviours = new StateBehaviour[]?[graph.States.Length];
    private AnimationGraph.State _state = graph.States[0];
    private AnimationGraph.State? _next;
    private double _nextTime;
    private double _time;
    private bool _hasBegun;

    /// <summary>Ahead of the current state only between showing and the first step.</summary>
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

    /// <summary>Shows the state that the first step will lead to, without a callback.</summary>
    public void LookAhead() => Shown.State = _next ?? FindTransition(_state.Length <= 0)?.To ?? _state;

    public void Step(double delta)
    {
        int run = animator.Run;
        double before = _time;
        var former = _state;
        Advance(delta, run);
        if (run != animator.Run) return;
        Shown.HasMoved = _time != before || _state != former;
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
                Enter(transition.To, over, run);
                // A state with a clip is current for at least one step; others may be passed through.
                if (_state.Length > 0) return;
                hasEnded = hasRun = true;
            }
            else if (!hasRun)
            {
                hasRun = true;
                (hasEnded, over) = RunClip(delta * _state.Source.Speed, run);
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

    /// <summary>Whether the clip, or its round, has ended in this step, and how many seconds ago.</summary>
    private (bool HasEnded, double Over) RunClip(double delta, int run)
    {
        double from = _time, to = from + delta, length = _state.Length;
        (bool, double) result;
        if (_state.Loops)
        {
            _time = to;
            double rounds = Math.Floor((to + Tolerance) / length);
            result = (rounds > Math.Floor((from + Tolerance) / length), Math.Max(0, to - rounds * length));
        }
        else
        {
            _time = Math.Min(to, length);
            result = (to >= length - Tolerance, Math.Max(0, to - length));
        }
        RaiseEvents(from, _time, run);
        if (run == animator.Run) TellUpdate(run);
        return result;
    }

    private void Enter(AnimationGraph.State state, double time, int run)
    {
        if (_hasBegun)
        {
            var left = Info;
            foreach (var behaviour in BehavioursOf(_state))
            {
                behaviour.OnStateExit(animator, left, index);
                behaviour.OnStateMachineExit(animator, _state.Hash);
            }
            if (run != animator.Run) return;
        }
        _state = state;
        _time = state.Loops ? time : Math.Min(time, state.Length);
        Begin(run);
    }

    private void Begin(int run)
    {
        _hasBegun = true;
        foreach (var behaviour in BehavioursOf(_state))
        {
            behaviour.OnStateMachineEnter(animator, _state.Hash);
            behaviour.OnStateEnter(animator, Info, index);
        }
        if (run == animator.Run) RaiseEvents(-1, _time, run);
    }

    private void TellUpdate(int run)
    {
        foreach (var behaviour in BehavioursOf(_state))
        {
            behaviour.OnStateUpdate(animator, Info, index);
            if (run != animator.Run) return;
        }
    }

    /// <summary>Events after one moment up to and including another; a looping clip's come again in every round.</summary>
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
