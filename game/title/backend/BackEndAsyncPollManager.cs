/// <summary>Polls the queue through which all services answer: at the end of each frame, but not while the game is paused.</summary>
public sealed class BackEndAsyncPollManager : Component
{
    /// <summary>Whether the codes of each answer are written to the log.</summary>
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
