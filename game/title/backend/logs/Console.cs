namespace Stellan.Server;

/// <summary>Tagged lines about the server, of the kinds that the settings let through.</summary>
public static class Console
{
    private static readonly string Tag = $"<color=#{(BackendSettings.I?.consoleTagColor ?? Colour.White).ToHex()}>Backend</color>";

    public static void Log(string text)
    {
        if (Lets(BackendSettings.Console.Log)) Engine.Log.Info($"{Tag} {text}");
    }

    public static void LogWarning(string text)
    {
        if (Lets(BackendSettings.Console.Warning)) Engine.Log.Warning($"{Tag} {text}");
    }

    /// <summary>Writes nothing at any setting.</summary>
    public static void LogAssert(string text) { }

    public static void LogError(string text)
    {
        if (Lets(BackendSettings.Console.Error)) Engine.Log.Error($"{Tag} {text}");
    }

    public static void LogException(Exception exception)
    {
        if (Lets(BackendSettings.Console.Exception)) Engine.Log.Exception(exception, "backend");
    }

    private static bool Lets(BackendSettings.Console kind) => BackendSettings.I?.consoleLevel.HasFlag(kind) == true;
}

/// <summary>As <see cref="Console"/>, and only while the settings show what is meant for developers.</summary>
public static class Debug
{
    private static bool IsShown => BackendSettings.I?.showDebug == true;

    public static void Log(string text)
    {
        if (IsShown) Console.Log(text);
    }

    public static void LogWarning(string text)
    {
        if (IsShown) Console.LogWarning(text);
    }

    /// <inheritdoc cref="Console.LogAssert"/>
    public static void LogAssert(string text) { }

    public static void LogError(string text)
    {
        if (IsShown) Console.LogError(text);
    }

    public static void LogException(Exception exception)
    {
        if (IsShown) Console.LogException(exception);
    }
}
