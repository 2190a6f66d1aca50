namespace Services;

/// <summary>Carries work out one piece after another, in the order given, away from the caller's thread.</summary>
internal sealed class SerialWorker
{
    private readonly Lock _lock = new();
    private Task _last = Task.CompletedTask;

    public Task<T> Run<T>(Func<T> work)
    {
        lock (_lock)
        {
            var task = _last.ContinueWith(_ => work(), CancellationToken.None, TaskContinuationOptions.None, TaskScheduler.Default);
            _last = task;
            return task;
        }
    }

    /// <summary>Waits until everything given so far is done. What has failed is told by its own task.</summary>
    public void Finish()
    {
        Task last;
        lock (_lock)
            last = _last;
        Task.WhenAny(last).Wait();
    }
}
