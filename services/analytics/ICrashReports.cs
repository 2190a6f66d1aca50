namespace Services;

/// <summary>Keeps a report of what ended the game unexpectedly.</summary>
public interface ICrashReports
{
    bool ReportUncaughtExceptionsAsFatal { get; set; }
}
