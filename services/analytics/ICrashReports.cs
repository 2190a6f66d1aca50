namespace Services;

/// <summary>Keeps a report of what ended the game unexpectedly.</summary>
public interface ICrashReports
{
    /// <summary>The answer is 0 when the service is available.</summary>
    void CheckDependencies(Action<int> onDone);

    bool ReportUncaughtExceptionsAsFatal { get; set; }
}
