namespace Engine;

/// <summary>
/// Runs steps that are spread over several frames. A routine belongs to a component. Other routines can yield it to wait for its end.
/// </summary>
public sealed class Routine : Wait
{
    private static readonly List<Routine> Running = [];

    /// <summary>A routine that never runs, so that waiting for it ends at once.</summary>
    private static readonly Routine Passed = new(null!, null);

    private readonly Component _owner;
    private readonly Action<Exception>? _onFailed;
    private readonly Stack<IEnumerator<Wait?>> _steps = new();
    private Wait? _wait;
    private long _waitsSince;
    private bool _isStepping;

    private Routine(Component owner, Action<Exception>? onFailed) => (_owner, _onFailed) = (owner, onFailed);

    /// <summary>Number of running routines, by which tests find leaks.</summary>
    public static int Count => Running.Count(static r => r.IsRunning);

    public bool IsRunning { get; private set; }

    internal override bool IsOver => !IsRunning;

    internal override bool MayEndAtOnce => true;

    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        _owner.Routines?.Remove(this);
        // A routine that stops itself is still inside its own steps, so these can't be disposed yet.
        if (!_isStepping) DisposeSteps();
    }

    internal static Routine Start(Component owner, IEnumerator<Wait?> steps, Action<Exception>? onFailed = null)
    {
        var routine = new Routine(owner, onFailed);
        if (!owner.Exists || !owner.Owner.IsActive)
        {
            Log.Error($"[{nameof(Routine)}.{nameof(Start)}] refused: {owner} is hidden or gone");
            return routine;
        }
        routine.IsRunning = true;
        routine._steps.Push(steps);
        (owner.Routines ??= []).Add(routine);
        Running.Add(routine);
        routine.Advance();
        return routine;
    }

    internal static Routine StartCalls(Component owner, Action action, double first, double? interval)
    {
        return Start(owner, Calls());

        IEnumerator<Wait?> Calls()
        {
            double due = Clock.Seconds + first;
            while (true)
            {
                while (Clock.Seconds < due - 1e-9) yield return null;
                action();
                // If the action has stopped its own calls, the routine ends here, before the next call in the same frame.
                yield return Passed;
                if (interval is not { } seconds) yield break;
                if (seconds <= 0)
                {
                    yield return null;
                    continue;
                }
                due += seconds;
            }
        }
    }

    internal static void RunAll()
    {
        int end = Running.Count;
        for (int i = 0; i < end; i++)
        {
            var routine = Running[i];
            if (routine.IsRunning && routine._waitsSince < Clock.Frame && routine.IsReady()) routine.Advance();
        }
        Running.RemoveAll(static r => !r.IsRunning);
    }

    internal static void StopAll()
    {
        foreach (var routine in Running.ToArray()) routine.Stop();
        Running.Clear();
    }

    private bool IsReady()
    {
        try
        {
            return _wait == null || _wait.IsOver;
        }
        catch (Exception e)
        {
            Fail(e);
            return false;
        }
    }

    private void Advance()
    {
        _isStepping = true;
        try
        {
            while (IsRunning && _steps.TryPeek(out var steps))
            {
                if (!steps.MoveNext())
                {
                    _steps.Pop().Dispose();
                    continue;
                }
                _wait = steps.Current;
                if (_wait is Nested nested) _steps.Push(nested.Steps);
                else if (_wait is not { MayEndAtOnce: true, IsOver: true })
                {
                    _waitsSince = Clock.Frame;
                    _isStepping = false;
                    if (!IsRunning) DisposeSteps();
                    return;
                }
            }
            _isStepping = false;
            if (IsRunning) Stop();
            else DisposeSteps();
        }
        catch (Exception e)
        {
            _isStepping = false;
            Fail(e);
        }
    }

    private void Fail(Exception e)
    {
        Log.Exception(e, $"routine of {_owner}");
        Stop();
        // A routine that had stopped itself before still has its steps.
        DisposeSteps();
        try
        {
            _onFailed?.Invoke(e);
        }
        catch (Exception further)
        {
            Log.Exception(further, $"after a failed routine of {_owner}");
        }
    }

    private void DisposeSteps()
    {
        while (_steps.TryPop(out var steps))
        {
            try
            {
                steps.Dispose();
            }
            catch (Exception e)
            {
                Log.Exception(e, $"end of a routine of {_owner}");
            }
        }
    }
}
