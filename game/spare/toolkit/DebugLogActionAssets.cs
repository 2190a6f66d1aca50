namespace Corvane.EngineTools.Assets.ActionAssets;

/// <summary>Writes what it is given to the log.</summary>
public sealed class DebugLog1ActionAsset : AbstractActionAsset<object?>
{
    /// <summary>The kind of line.</summary>
    [Authored] public LogType logType = LogType.Log;

    /// <summary>A format with what is given as {0}; plain lines when left out.</summary>
    [Authored] public string logFormat = "";

    public override void Invoke(object? line1) => DebugLogLines.Write(logType, logFormat, line1);
}

/// <summary>Writes what it is given to the log.</summary>
public sealed class DebugLog2ActionAsset : AbstractActionAsset<object?, object?>
{
    /// <summary>The kind of line.</summary>
    [Authored] public LogType logType = LogType.Log;

    /// <summary>A format with what is given as {0} and {1}; plain lines when left out.</summary>
    [Authored] public string logFormat = "";

    public override void Invoke(object? line1, object? line2) => DebugLogLines.Write(logType, logFormat, line1, line2);
}

/// <summary>Writes what it is given to the log.</summary>
public sealed class DebugLog3ActionAsset : AbstractActionAsset<object?, object?, object?>
{
    /// <summary>The kind of line.</summary>
    [Authored] public LogType logType = LogType.Log;

    /// <summary>A format with what is given as {0} to {2}; plain lines when left out.</summary>
    [Authored] public string logFormat = "";

    public override void Invoke(object? line1, object? line2, object? line3) => DebugLogLines.Write(logType, logFormat, line1, line2, line3);
}

/// <summary>Writes what it is given to the log.</summary>
public sealed class DebugLog4ActionAsset : AbstractActionAsset<object?, object?, object?, object?>
{
    /// <summary>The kind of line.</summary>
    [Authored] public LogType logType = LogType.Log;

    /// <summary>A format with what is given as {0} to {3}; plain lines when left out.</summary>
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
