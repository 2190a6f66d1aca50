/// <summary>
/// Formats a message independently of the culture and logs it as warning, info or, for every other
/// type, error.
/// </summary>
public static class LogTypeExtensions
{
    public static void Invoke(this LogType logType, object? message)
    {
        string text = Convert.ToString(message, CultureInfo.InvariantCulture) ?? "";
        if (logType == LogType.Warning) Engine.Log.Warning(text);
        else if (logType == LogType.Log) Engine.Log.Info(text);
        else Engine.Log.Error(text);
    }
}
