namespace Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

public readonly record struct LogEntry(LogLevel Level, string Message, Exception? Exception)
{
    public override string ToString() => Exception == null ? $"{Level}: {Message}" : $"{Level}: {Message}\n{Exception}";
}

/// <summary>The game's log. Tests listen to <see cref="Written"/> and fail when an unexpected error is logged.</summary>
public static class Log
{
    /// <summary>May be raised on any thread.</summary>
    public static event Action<LogEntry>? Written;

    /// <summary>Logs normal progress.</summary>
    public static void Info(string message) => Write(new(LogLevel.Info, message, null));

    /// <summary>Logs something noteworthy, or a problem from which the game recovers.</summary>
    public static void Warning(string message) => Write(new(LogLevel.Warning, message, null));

    /// <summary>Logs that something failed or is missing.</summary>
    public static void Error(string message) => Write(new(LogLevel.Error, message, null));

    public static void Exception(Exception exception, string where) => Write(new(LogLevel.Error, $"{where}: {exception.Message}", exception));

    private static void Write(LogEntry entry) => Written?.Invoke(entry);
}
