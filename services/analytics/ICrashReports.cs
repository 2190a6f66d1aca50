namespace Services;

/// <summary>Reports unhandled exceptions that end the game.</summary>
public interface ICrashReports
{
    bool ReportUncaughtExceptionsAsFatal { get; set; }
}
