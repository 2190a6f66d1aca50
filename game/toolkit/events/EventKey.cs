namespace Corvane.EngineTools.GameEventSystem;

/// <summary>Response type of messages that expect no response.</summary>
public readonly struct NoResponse;

/// <summary>Identifies a list of subscriptions by the message's type, the response's type and an optional group.</summary>
public readonly struct EventKey(Type signalType, Type responseType, long? group) : IEquatable<EventKey>
{
    public Type SignalType => signalType;

    public Type ResponseType => responseType;

    public long? Group => group;

    public static bool operator ==(EventKey a, EventKey b) => a.Equals(b);

    public static bool operator !=(EventKey a, EventKey b) => !a.Equals(b);

    public bool Equals(EventKey other) =>
        ReferenceEquals(SignalType, other.SignalType) && ReferenceEquals(ResponseType, other.ResponseType) && Group == other.Group;

    public override bool Equals(object? obj) => obj is EventKey other && Equals(other);

    public override int GetHashCode()
    {
        unchecked
        {
            int hash = 17 * 23 + (SignalType?.GetHashCode() ?? 0);
            hash = hash * 23 + (ResponseType?.GetHashCode() ?? 0);
            return hash * 23 + (Group is { } value ? (int)value ^ (int)(value >> 32) : 0);
        }
    }
}
