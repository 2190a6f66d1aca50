namespace Corvane.EngineTools.Assets.ActionAssets;

/// <summary>Writes its argument to the log.</summary>
public sealed class DebugLog1ActionAsset : AbstractActionAsset<object?>
{
    /// <summary>Kind of the log entry.</summary>
    [Authored] public LogType logType = LogType.Log;

    /// <summary>Format in which {0} stands for the argument. If it is left out, the argument is written as it is.</summary>
    [Authored] public string logFormat = "";

    public override void Invoke(object? line1) => DebugLogLines.Write(logType, logFormat, line1);
}

/// <summary>Writes its two arguments to the log.</summary>
public sealed class DebugLog2ActionAsset : AbstractActionAsset<object?, object?>
{
    /// <summary>Kind of the log entry.</summary>
    [Authored] public LogType logType = LogType.Log;

    /// <summary>Format in which {0} and {1} stand for the arguments. If it is left out, each argument is a line.</summary>
    [Authored] public string logFormat = "";

    public override void Invoke(object? line1, object? line2) => DebugLogLines.Write(logType, logFormat, line1, line2);
}

/// <summary>Writes its three arguments to the log.</summary>
public sealed class DebugLog3ActionAsset : AbstractActionAsset<object?, object?, object?>
{
    /// <summary>Kind of the log entry.</summary>
    [Authored] public LogType logType = LogType.Log;

    /// <summary>Format in which {0} to {2} stand for the arguments. If it is left out, each argument is a line.</summary>
    [Authored] public string logFormat = "";

    public override void Invoke(object? line1, object? line2, object? line3) => DebugLogLines.Write(logType, logFormat, line1, line2, line3);
}

/// <summary>Writes its four arguments to the log.</summary>
public sealed class DebugLog4ActionAsset : AbstractActionAsset<object?, object?, object?, object?>
{
    /// <summary>Kind of the log entry.</summary>
    [Authored] public LogType logType = LogType.Log;

    /// <summary>Format in which {0} to {3} stand for the arguments. If it is left out, each argument is a line.</summary>
    [Authored] public string logFormat = "";

    public override void Invoke(object? line1, object? line2, object? line3, object? line4) =>
        DebugLogLines.Write(logType, logFormat, line1, line2, line3, line4);
}

internal static class DebugLogLines
{
    public static void Write(LogType logType, string logFormat, params object?[] lines)
    {
        if (logType == LogType.Assert) return;
        string message = logFormat == ""
            ? string.Concat(lines.Select(static l => Convert.ToString(l, CultureInfo.InvariantCulture) + Environment.NewLine))
            : string.Format(CultureInfo.InvariantCulture, logFormat, lines);
        if (logType == LogType.Exception) Log.Exception(new InvalidOperationException(message), nameof(LogType.Exception));
        else logType.Invoke(message);
    }
}
