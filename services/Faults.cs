namespace Services;

/// <summary>
/// Makes a service fail or be slow the next time it is asked. An operation is named by its method:
/// <c>faults.FailNext(nameof(IBackendTables.Insert), "503", "Service Temporarily Unavailable")</c>.
/// </summary>
public sealed class Faults
{
    private readonly List<(string Operation, BackendReturnObject Answer)> _failures = [];
    private readonly List<(string Operation, double Seconds)> _delays = [];

    /// <summary>The operation isn't carried out and answers with this. Several wait in line.</summary>
    public void FailNext(string operation, string statusCode, string errorCode, string message = "", string code = "", BackendRestriction restriction = BackendRestriction.None) =>
        _failures.Add((operation, new BackendReturnObject
        {
            StatusCode = statusCode, ErrorCode = errorCode, Message = message, Code = code, Restriction = restriction,
        }));

    /// <summary>The operation is carried out at once but answers so many polled seconds later. Blocking calls don't wait.</summary>
    public void SlowNext(string operation, double seconds) => _delays.Add((operation, seconds));

    internal BackendReturnObject? TakeFailure(string operation)
    {
        int index = _failures.FindIndex(failure => failure.Operation == operation);
        if (index < 0)
            return null;
        var answer = _failures[index].Answer;
        _failures.RemoveAt(index);
        return answer;
    }

    internal double TakeDelay(string operation)
    {
        int index = _delays.FindIndex(delay => delay.Operation == operation);
        if (index < 0)
            return 0;
        double seconds = _delays[index].Seconds;
        _delays.RemoveAt(index);
        return seconds;
    }
}
