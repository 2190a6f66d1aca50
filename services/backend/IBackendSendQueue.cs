namespace Services;

/// <summary>
/// Delivers the answers of all services behind the game, not of the backend alone. The game polls it late in every frame.
/// </summary>
public interface IBackendSendQueue
{
    bool IsInitialized { get; }

    /// <param name="log">Whether each answer's operation and codes go to the log.</param>
    /// <param name="onException">Gets what a callback of the game threw; the other callbacks still run.</param>
    void Start(bool log, Action<Exception> onException);

    /// <summary>Runs the callbacks of everything that has been answered. What they ask is answered in a later poll.</summary>
    /// <param name="realSeconds">Real time since the last poll; delays count it.</param>
    void Poll(double realSeconds);

    /// <summary>Holds all answers back. Work already asked for goes on.</summary>
    void Pause();

    void Resume();

    /// <summary>Finishes all writes already asked for, then drops their answers.</summary>
    void Stop();
}
