/*
 * Simulates an analytics service on top of an EventRecord. App stays null until a successful
 * CheckDependencies has been delivered by a poll. LogEvent doesn't depend on App, but drops events
 * while IsCollectionEnabled is false, which it is at first.
 */
namespace Services;

/// <summary>Keeps the newest events in memory, in order. Nothing leaves the computer.</summary>
public sealed class EmbeddedAnalytics : IAnalytics
{
    private readonly AnswerQueue _answers;
    private readonly Faults _faults;

    internal EmbeddedAnalytics(AnswerQueue answers, Faults faults) => (_answers, _faults) = (answers, faults);

    public AnalyticsApp? App { get; private set; }
    public bool IsCollectionEnabled { get; set; }
    public TimeSpan SessionTimeout { get; set; }
    public EventRecord Events { get; } = new();

    public void CheckDependencies(Action<int> onDone)
    {
        bool isAvailable = _faults.TakeAnswer(nameof(CheckDependencies)) == null;
        _answers.Add(() =>
        {
            // App is set before the callback runs, so the callback can use it. A later failed
            // check leaves it set.
            if (isAvailable)
                App = new AnalyticsApp("embedded");
            onDone(isAvailable ? 0 : 1);
        }, _faults.TakeDelay(nameof(CheckDependencies)));
    }

    public void LogEvent(string name, IReadOnlyList<AnalyticsParameter> parameters)
    {
        if (IsCollectionEnabled)
            Events.Add(name, [.. parameters]);
    }

    public void SetUserId(string userId) => Events.UserId = userId;
}
