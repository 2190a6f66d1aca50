using Corvane.EngineTools.ResourceTools;

namespace Corvane.EngineTools.LocalizationSystem;

// Texts that name an asset, such as a picture or a sound. Arguments are filled in before the asset is searched.
public static partial class Localization
{
    /// <summary>Returns the asset that the text names; null if there is none.</summary>
    public static T? Get<T>(string? key, params object?[] formattingData) where T : class => GetLocalizedAsset<T>(null, key, formattingData);

    public static T? GetLocalizedAsset<T>(ILocalizationContext? context, string? key, params object?[] formattingData) where T : class =>
        AssetName(context, key, formattingData) is { } name ? ResourceUtility.LoadAsset<T>(name) : null;

    /// <summary>Starts to load the asset in the background.</summary>
    public static Load<T>? GetAsyncHandle<T>(string? key, params object?[] formattingData) where T : class => GetLocalizedAsyncHandle<T>(null, key, formattingData);

    public static Load<T>? GetLocalizedAsyncHandle<T>(ILocalizationContext? context, string? key, params object?[] formattingData) where T : class =>
        AssetName(context, key, formattingData) is { } name ? Content.LoadLater<T>(name) : null;

    /// <summary>Loads the asset in the background and waits for it.</summary>
    public static T? GetAsync<T>(string? key, params object?[] formattingData) where T : class => GetAsyncHandle<T>(key, formattingData)?.Value;

    public static T? GetLocalizedAssetAsync<T>(ILocalizationContext? context, string? key, params object?[] formattingData) where T : class =>
        GetLocalizedAsyncHandle<T>(context, key, formattingData)?.Value;

    private static string? AssetName(ILocalizationContext? context, string? key, object?[] formattingData)
    {
        if (!string.IsNullOrEmpty(key)) return formattingData.Length == 0 ? Find(key, context, null) : Format(key, formattingData, context);
        Log($"Key is empty; {key}.", context);
        return null;
    }
}
