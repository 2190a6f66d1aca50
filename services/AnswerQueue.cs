namespace Services;

/// <summary>Queue of the answers that the game receives when it polls. Delays are counted in polled time.</summary>
internal sealed class AnswerQueue(ServerClock clock, SerialWorker worker, Action<string>? log) : IBackendSendQueue
{
    private sealed class Answer(Task work, Action deliver, double dueAt, bool inOrder)
    {
        public readonly Task Work = work;
        public readonly Action Deliver = deliver;
        public readonly bool InOrder = inOrder;
        public readonly double DueAt = dueAt;
        public bool IsDue;
    }

    private readonly Lock _lock = new();
    private readonly List<Answer> _answers = [];
    private readonly List<Answer> _due = [];
    private Action<Exception>? _onException;
    private bool _isLogging;
    private bool _isPaused;

    public bool IsInitialized { get; private set; }

    /// <summary>Seconds of real time polled so far, without pauses.</summary>
    public double PolledSeconds { get; private set; }

    public void Start(bool log, Action<Exception> onException)
    {
        _isLogging = log;
        _onException = onException;
        IsInitialized = true;
    }

    /// <param name="work">Task that must have ended before the answer can be delivered.</param>
    /// <param name="inOrder">Whether the answer waits for all earlier ones that are in order, too.</param>
    public void Add(Task work, Action deliver, double delaySeconds = 0, bool inOrder = false)
    {
        lock (_lock)
            _answers.Add(new Answer(work, deliver, PolledSeconds + delaySeconds, inOrder));
    }

    public void Add(Action deliver, double delaySeconds = 0) => Add(Task.CompletedTask, deliver, delaySeconds);

    public void Poll(double realSeconds)
    {
        clock.Advance(realSeconds);
        // A callback may poll again, which must not run the other callbacks twice.
        if (!IsInitialized || _isPaused || _due.Count > 0)
            return;
        PolledSeconds += realSeconds;
        // With a stepped clock, a run must not depend on the machine's speed.
        if (clock.IsStepped)
            worker.Finish();
        TakeDue();
        foreach (var answer in _due)
        {
            if (!IsInitialized)
                break;
            try
            {
                answer.Deliver();
            }
            catch (Exception e)
            {
                _onException?.Invoke(e);
            }
        }
        _due.Clear();
    }

    public void Pause() => _isPaused = true;
    public void Resume() => _isPaused = false;

    public void Stop()
    {
        IsInitialized = false;
        worker.Finish();
        lock (_lock)
            _answers.Clear();
    }

    public void Log(string operation, BackendReturnObject reply)
    {
        if (_isLogging)
            log?.Invoke($"[Backend] {operation}: {reply}");
    }

    /// <summary>Logs a warning in the next poll. Can be called from any thread.</summary>
    public void Warn(string message) => Add(() => log?.Invoke($"[Backend] {message}"));

    private void TakeDue()
    {
        lock (_lock)
        {
            bool isOrderBlocked = false;
            foreach (var answer in _answers)
            {
                answer.IsDue = answer.DueAt <= PolledSeconds && !(answer.InOrder && isOrderBlocked) && answer.Work.IsCompleted;
                if (answer.IsDue)
                    _due.Add(answer);
                else
                    isOrderBlocked |= answer.InOrder;
            }
            if (_due.Count > 0)
                _answers.RemoveAll(answer => answer.IsDue);
        }
    }
}
