/*
 * Passes messages to the engine's log under a bracketed domain; the overloads without a domain
 * supply their own name and hand on to those with one, which decide whether to write and let Line
 * build the text.
 */
namespace Corvane.EngineTools.LocalizationSystem;

// These messages are written only in a developer's editor, not in players' logs.
public static partial class Localization
{
    public static void Log(string message, ILocalizationContext? context = null) => Log(message, "Localization.Log", context);

    public static void Log(string message, string domain, ILocalizationContext? context)
    {
        if (Application.IsEditor && Verbose) Engine.Log.Info(Line(message, domain, context));
    }

    public static void LogWarning(string message, ILocalizationContext? context = null) => LogWarning(message, "Localization.LogWarning", context);

    public static void LogWarning(string message, string domain, ILocalizationContext? context)
    {
        if (Application.IsEditor && Verbose) Engine.Log.Warning(Line(message, domain, context));
    }

    public static void LogError(string message, ILocalizationContext? context = null) => LogError(message, "Localization.LogError", context);

    public static void LogError(string message, string domain, ILocalizationContext? context)
    {
        // Verbose is not asked here, so turning it off silences messages and warnings but still
        // lets errors through.
        if (Application.IsEditor) Engine.Log.Error(Line(message, domain, context));
    }

    /// <summary>
    /// Without a context the result is one line, such as [Localization.Log] Key is empty; a context
    /// adds a second line with its object's path.
    /// </summary>
    private static string Line(string message, string domain, ILocalizationContext? context) =>
        $"[{domain}] {message}{(context == null ? "" : $"\nhierarchy = {context.gameObject.Path}")}";
}
