/// <summary>Kinds of messages that may be logged.</summary>
[Flags]
public enum LogLevel
{
    None = 0,
    Log = 2,
    Warning = 4,
    Error = 8,
    Assert = 16,
    Exception = 32,
    All = 62,
}

/// <summary>Kind of a log message.</summary>
public enum LogType
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
}

/// <summary>Something that logs under its own name.</summary>
public interface ILogAgent
{
    string LogPrefix { get; }

    /// <summary>Kinds of messages that the agent logs.</summary>
    LogLevel LogFlags { get; }
}

public static class DebugHelper
{
    /// <exception cref="Exception">Thrown with the message for the level Exception.</exception>
    public static void Log(LogLevel logLevel, object? message)
    {
        string text = Convert.ToString(message, CultureInfo.InvariantCulture) ?? "";
        switch (logLevel)
        {
            case LogLevel.Log: Engine.Log.Info(text); break;
            case LogLevel.Warning: Engine.Log.Warning(text); break;
            case LogLevel.Error: Engine.Log.Error(text); break;
            case LogLevel.Exception: throw new InvalidOperationException(text);
        }
    }

    public static void Log(ILogAgent agent, LogLevel logLevel, object? message)
    {
        if ((logLevel & ~agent.LogFlags) == 0) Log(logLevel, string.Create(CultureInfo.InvariantCulture, $"{agent.LogPrefix} {message}"));
    }
}
