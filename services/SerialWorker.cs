namespace Services;

/// <summary>Runs work in the background, one piece at a time and in the order of the calls.</summary>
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

    /// <summary>Waits until all work so far is done. Each task reports its own errors.</summary>
    public void Finish()
    {
        Task last;
        lock (_lock)
            last = _last;
        Task.WhenAny(last).Wait();
    }
}
