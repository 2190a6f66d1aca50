namespace Stellan.Server;

/// <summary>Writes log messages about the server with a tag, if the settings allow their kind.</summary>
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

    /// <summary>Never writes anything.</summary>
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

/// <summary>The same as <see cref="Console"/>, but only if the settings enable messages for developers.</summary>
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
