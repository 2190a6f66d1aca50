namespace Stellan.DataBind;

/// <summary>The data binding's log. It adds a coloured tag and logs only the kinds of messages that the settings allow.</summary>
public static class Debug
{
    private static readonly string Tag = $"<color=#{(DataBindSettings.I?.consoleTagColor ?? Colour.White).ToHex()}>DataBind</color>";

    public static void Log(string text)
    {
        if (Lets(DataBindSettings.Console.Log)) Engine.Log.Info($"{Tag} {text}");
    }

    public static void LogWarning(string text)
    {
        if (Lets(DataBindSettings.Console.Warning)) Engine.Log.Warning($"{Tag} {text}");
    }

    public static void LogAssert(string text) { }

    public static void LogError(string text)
    {
        if (Lets(DataBindSettings.Console.Error)) Engine.Log.Error($"{Tag} {text}");
    }

    public static void LogException(Exception exception)
    {
        if (Lets(DataBindSettings.Console.Exception)) Engine.Log.Exception(exception, "data binding");
    }

    private static bool Lets(DataBindSettings.Console kind) => DataBindSettings.I?.consoleLevel.HasFlag(kind) == true;
}
