namespace Services;

/// <summary>
/// Makes the next call of a service's operation fail or answer late. Operations are named by their methods:
/// <c>faults.FailNext(nameof(IBackendTables.Insert), "503", "Service Temporarily Unavailable")</c>.
/// </summary>
public sealed class Faults
{
    private readonly List<(string Operation, BackendReturnObject Reply)> _answers = [];
    private readonly List<(string Operation, double Seconds)> _delays = [];

    /// <summary>
    /// Raised with an operation's name before its fault is looked up and before its delay is looked up, so that listeners can still set
    /// both.
    /// </summary>
    public event Action<string>? Asked;

    /// <summary>
    /// Makes the next call fail with this reply instead of being carried out. Further replies apply to the calls after it, in order.
    /// </summary>
    public void FailNext(string operation, string statusCode, string errorCode, string message = "", string code = "", BackendRestriction restriction = BackendRestriction.None) =>
        _answers.Add((operation, new BackendReturnObject
        {
            StatusCode = statusCode, ErrorCode = errorCode, Message = message, Code = code, Restriction = restriction,
        }));

    /// <summary>
    /// Makes the next call of a backend operation succeed with this content instead of being carried out:
    /// <c>faults.AnswerNext(nameof(IBackendServer.GetServerStatus), new { serverStatus = 2 })</c>.
    /// </summary>
    public void AnswerNext(string operation, object content) => _answers.Add((operation, Reply.Of(content)));

    /// <summary>
    /// Delays the answer of the next call by some polled seconds. The operation itself is carried out at once, and blocking calls don't
    /// wait.
    /// </summary>
    public void SlowNext(string operation, double seconds) => _delays.Add((operation, seconds));

    internal BackendReturnObject? TakeAnswer(string operation)
    {
        Asked?.Invoke(operation);
        int index = _answers.FindIndex(answer => answer.Operation == operation);
        if (index < 0)
            return null;
        var reply = _answers[index].Reply;
        _answers.RemoveAt(index);
        return reply;
    }

    internal double TakeDelay(string operation)
    {
        Asked?.Invoke(operation);
        int index = _delays.FindIndex(delay => delay.Operation == operation);
        if (index < 0)
            return 0;
        double seconds = _delays[index].Seconds;
        _delays.RemoveAt(index);
        return seconds;
    }
}
