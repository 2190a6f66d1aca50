namespace Services;

/// <summary>Records events of the game, in order.</summary>
public interface IAnalytics
{
    /// <summary>Null until <see cref="CheckDependencies"/> has answered 0.</summary>
    AnalyticsApp? App { get; }

    bool IsCollectionEnabled { get; set; }

    /// <summary>Length of a pause after which a new session begins.</summary>
    TimeSpan SessionTimeout { get; set; }

    /// <summary>Checks whether the service is available. The result is 0 if it is.</summary>
    void CheckDependencies(Action<int> onDone);

    void LogEvent(string name, IReadOnlyList<AnalyticsParameter> parameters);
    void SetUserId(string userId);
}

public sealed record AnalyticsApp(string Name);

/// <param name="Value">A text, a 64-bit integer or a double.</param>
public readonly record struct AnalyticsParameter(string Name, object Value);
