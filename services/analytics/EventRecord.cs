/*
 * Holds the events and user ID of a service in a queue of limited size, which drops its oldest
 * event when full.
 */
using System.Collections;

namespace Services;

public sealed record RecordedEvent(string Name, IReadOnlyList<AnalyticsParameter> Parameters);

/// <summary>The newest events, oldest first.</summary>
public sealed class EventRecord : IReadOnlyCollection<RecordedEvent>
{
    private const int Capacity = 1000;

    private readonly Queue<RecordedEvent> _events = new();

    public string UserId { get; internal set; } = "";
    public int Count => _events.Count;

    public IEnumerator<RecordedEvent> GetEnumerator() => _events.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// The array is kept without a copy, so callers must pass one that they won't change.
    /// </summary>
    internal void Add(string name, AnalyticsParameter[] parameters)
    {
        // With 1000 events stored, the next one first removes the oldest.
        if (_events.Count == Capacity)
            _events.Dequeue();
        _events.Enqueue(new RecordedEvent(name, parameters));
    }
}
