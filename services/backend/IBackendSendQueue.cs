namespace Services;

/// <summary>Delivers the answers of all services, not only those of the backend. The game polls it at the end of each frame.</summary>
public interface IBackendSendQueue
{
    bool IsInitialized { get; }

    /// <param name="log">Whether each answer's operation and codes go to the log.</param>
    /// <param name="onException">Receives exceptions that the game's callbacks throw. The other callbacks still run.</param>
    void Start(bool log, Action<Exception> onException);

    /// <summary>Runs the callbacks of all finished requests. Requests that these callbacks send are answered in a later poll.</summary>
    /// <param name="realSeconds">Seconds of real time since the last poll, by which delays are measured.</param>
    void Poll(double realSeconds);

    /// <summary>Holds all answers back. Requests that have been sent are still carried out.</summary>
    void Pause();

    void Resume();

    /// <summary>Finishes all writes that have been requested, then discards their answers.</summary>
    void Stop();
}
