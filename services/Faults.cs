namespace Services;

/// <summary>
/// Makes a service fail or be slow the next time it is asked. An operation is named by its method:
/// <c>faults.FailNext(nameof(IBackendTables.Insert), "503", "Service Temporarily Unavailable")</c>.
/// </summary>
public sealed class Faults
{
    private readonly List<(string Operation, BackendReturnObject Reply)> _answers = [];
    private readonly List<(string Operation, double Seconds)> _delays = [];

    /// <summary>Before an operation looks whether it fails, and before it looks whether it is slow: who hears of it can still decide both.</summary>
    public event Action<string>? Asked;

    /// <summary>The operation isn't carried out and answers with this. Several wait in line.</summary>
    public void FailNext(string operation, string statusCode, string errorCode, string message = "", string code = "", BackendRestriction restriction = BackendRestriction.None) =>
        _answers.Add((operation, new BackendReturnObject
        {
            StatusCode = statusCode, ErrorCode = errorCode, Message = message, Code = code, Restriction = restriction,
        }));

    /// <summary>
    /// An operation of the backend isn't carried out and succeeds with this content:
    /// <c>faults.AnswerNext(nameof(IBackendServer.GetServerStatus), new { serverStatus = 2 })</c>.
    /// </summary>
    public void AnswerNext(string operation, object content) => _answers.Add((operation, Reply.Of(content)));

    /// <summary>The operation is carried out at once but answers so many polled seconds later. Blocking calls don't wait.</summary>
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
