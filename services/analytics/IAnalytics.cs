namespace Services;

/// <summary>Records what happens in the game, in order.</summary>
public interface IAnalytics
{
    /// <summary>Null until <see cref="CheckDependencies"/> has answered 0.</summary>
    AnalyticsApp? App { get; }

    bool IsCollectionEnabled { get; set; }

    /// <summary>How long a pause ends a visit.</summary>
    TimeSpan SessionTimeout { get; set; }

    /// <summary>The answer is 0 when the service is available.</summary>
    void CheckDependencies(Action<int> onDone);

    void LogEvent(string name, IReadOnlyList<AnalyticsParameter> parameters);
    void SetUserId(string userId);
}

public sealed record AnalyticsApp(string Name);

/// <param name="Value">A text, a 64-bit integer or a double.</param>
public readonly record struct AnalyticsParameter(string Name, object Value);
