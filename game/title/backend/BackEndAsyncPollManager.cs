/// <summary>Runs the queue through which all services answer: late in every frame, and not while the machine sleeps.</summary>
public sealed class BackEndAsyncPollManager : Component
{
    /// <summary>Writes each answer's codes to the log.</summary>
    [Authored] public bool logSendQueue;

    static BackEndAsyncPollManager() => World.Resetting += static () => IsInitialized = false;

    public static bool IsInitialized { get; private set; }

    protected override void OnCreate()
    {
        GameServices.Backend.SendQueue.Start(logSendQueue, static e => Log.Exception(e, nameof(BackEndAsyncPollManager)));
        IsInitialized = true;
    }

    protected override void OnLateFrame()
    {
        var queue = GameServices.Backend.SendQueue;
        if (queue.IsInitialized) queue.Poll(Clock.RealDelta);
    }

    protected override void OnPause(bool isPaused)
    {
        if (isPaused) GameServices.Backend.SendQueue.Pause();
        else GameServices.Backend.SendQueue.Resume();
    }

    protected override void OnQuit() => GameServices.Backend.SendQueue.Stop();
}
