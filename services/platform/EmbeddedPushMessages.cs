namespace Services;

/// <summary>Provides tokens that have no use: nothing is pushed to a game on the same computer.</summary>
internal sealed class EmbeddedPushMessages(AnswerQueue answers, Faults faults) : IPushMessages
{
    private readonly HashSet<string> _permitted = [];
    private readonly string _token = BackendSession.NewSecret();

    public bool IsPermitted(string permission) => _permitted.Contains(permission);
    public void RequestPermission(string permission) => _permitted.Add(permission);

    public void RequestToken(Action<string?> onDone)
    {
        string? token = faults.TakeAnswer(nameof(RequestToken)) == null ? _token : null;
        answers.Add(() => onDone(token), faults.TakeDelay(nameof(RequestToken)));
    }
}
