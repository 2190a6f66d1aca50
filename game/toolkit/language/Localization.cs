using System.Text.RegularExpressions;
using Corvane.EngineTools.TextSheetReader;

namespace Corvane.EngineTools.LocalizationSystem;

/// <summary>
/// Texts in the player's language, by key. A missing key is shown as it is. If a text is missing in the player's language, the settings
/// determine the languages that replace it. Keys between double braces are replaced with their own texts.
/// </summary>
public static partial class Localization
{
    public const string LanguageKey = "Language";

    private static readonly DeviceLanguage[] DefaultLanguagePriorities = [DeviceLanguage.Korean, DeviceLanguage.English];
    private static readonly Dictionary<string, LocalizationData> Dictionary = new(StringComparer.Ordinal);
    private static readonly List<DeviceLanguage> Registered = [];
    private static readonly Dictionary<string, DeviceLanguage> LanguagesByName = Enum.GetValues<DeviceLanguage>().ToDictionary(static l => l.ToString(), StringComparer.Ordinal);

    static Localization() => World.Resetting += Reset;

    /// <summary>Raised after the first sheet has been imported. Later sheets add their keys without raising it.</summary>
    public static event Action? OnInitialize;

    public static event Action? OnLanguageChanged;

    public static bool IsInitialized { get; private set; }

    public static ILocalizationSettings? Settings { get; private set; }

    /// <summary>Languages of all sheets, in the order of their first occurrence.</summary>
    public static IReadOnlyList<DeviceLanguage> RegisteredLanguages => Registered;

    /// <summary>All keys, for the content check.</summary>
    public static IReadOnlyCollection<string> Keys => Dictionary.Keys;

    public static IReadOnlyList<DeviceLanguage> LanguageFallbacks => Settings?.LanguageFallbacks ?? DefaultLanguagePriorities;
    public static IReadOnlyList<string> NewLinePatterns => Settings?.NewLinePatterns ?? [];
    public static IReadOnlyList<ISmartyPantsData> SmartyPants => Settings?.SmartyPants ?? [];
    public static IReadOnlyList<IColorNameData> ColorNames => Settings?.ColorNames ?? [];
    public static bool Recursive => Settings?.Recursive ?? true;
    public static bool Verbose => Settings?.Verbose ?? false;

    /// <summary>
    /// Language that the player has chosen, or else the device's. Setting it refreshes all views, even if it stays the same.
    /// </summary>
    public static DeviceLanguage Language
    {
        get
        {
            if (!Preferences.Has(LanguageKey)) return DeviceLanguageOf(Device.Language);
            if (TryParseLanguage(Preferences.GetString(LanguageKey), out var language)) return language;
            language = DeviceLanguageOf(Device.Language);
            Preferences.SetString(LanguageKey, language.ToString());
            return language;
        }
        set
        {
            Preferences.SetString(LanguageKey, value.ToString());
            OnLanguageChanged?.Invoke();
            Log($"Language changed; {value}.");
        }
    }

    public static bool HasKey(string key) => Dictionary.ContainsKey(key);

    public static string Get(string? key) => Find(key, null, null);

    /// <summary>Returns a text with its arguments filled in. Arguments for which the text has no placeholder are ignored.</summary>
    public static string Get(string? key, params object?[] formattingData) => Format(key, formattingData, null);

    public static string GetLocalizedString(ILocalizationContext? context, string? key) => Find(key, context, null);

    public static string GetLocalizedString(ILocalizationContext? context, string? key, params object?[] formattingData) => Format(key, formattingData, context);

    public static void SetPrevLanguage() => Step(-1);

    public static void SetNextLanguage() => Step(1);

    public static void RegisterLanguage(DeviceLanguage language)
    {
        if (Registered.Contains(language)) return;
        Registered.Add(language);
        Log($"Language registered; {language}.");
    }

    /// <summary>
    /// Imports sheets. Later rows replace earlier ones with the same key. A sheet that can't be read adds nothing and ends the import.
    /// </summary>
    public static void Import(IEnumerable<string> tsvTexts)
    {
        foreach (string text in tsvTexts)
            Import(TextSheetObject.CreateFromTsv(null, text, true).Convert(static (IReadOnlyDictionary<string, string> row) => new LocalizationData(row)));
    }

    public static void Import(IReadOnlyList<LocalizationData> rows)
    {
        foreach (var row in rows) Dictionary[row.Key] = row;
        if (IsInitialized) return;
        IsInitialized = true;
        OnInitialize?.Invoke();
        Log("Initialized.");
    }

    public static void InitializeByTexts(IEnumerable<string> tsvTexts, ILocalizationSettings? settings)
    {
        Settings = settings ?? new LocalizationSettings();
        Import(tsvTexts);
    }

    /// <summary>Reads all sheets below the folders, in their order. Returns null if there are none.</summary>
    public static List<string>? InitializeByPaths(IEnumerable<string> paths, ILocalizationSettings? settings, bool moveToImport)
    {
        var assets = paths.SelectMany(Content.Texts).ToList();
        if (assets.Count > 0) return InitializeByAssets(assets, settings, moveToImport);
        LogError("Localization data not found.");
        return null;
    }

    /// <summary>Reads single sheets by their paths.</summary>
    public static List<string> InitializeByAssets(IEnumerable<string> textAssets, ILocalizationSettings? settings, bool moveToImport)
    {
        List<string> texts = [.. textAssets.Select(Content.Text).OfType<string>()];
        if (moveToImport) InitializeByTexts(texts, settings);
        return texts;
    }

    public static List<string>? InitializeByAutoLoadedAssets(ILocalizationSettings? settings, bool moveToImport) =>
        InitializeByPaths(["texts"], settings, moveToImport);

    public static bool TryParseLanguage(string text, out DeviceLanguage language) => LanguagesByName.TryGetValue(text, out language);

    [GeneratedRegex(@"\{\{([^}]+)}}")]
    private static partial Regex NestedKey();

    private static DeviceLanguage DeviceLanguageOf(string name) => TryParseLanguage(name, out var language) ? language : DeviceLanguage.English;

    private static string Find(string? key, ILocalizationContext? context, List<string>? within)
    {
        if (string.IsNullOrEmpty(key))
        {
            LogWarning($"Key is empty; {key}.", context);
            return key ?? "";
        }
        string text = TextOf(key, context);
        if (Recursive && text.Contains("{{", StringComparison.Ordinal)) text = ReplaceNested(key, text, context, within);
        foreach (string pattern in NewLinePatterns) text = text.Replace(pattern, "\n", StringComparison.Ordinal);
        foreach (var replacement in SmartyPants) text = text.Replace(replacement.Pattern, replacement.Replace, StringComparison.Ordinal);
        foreach (var colour in ColorNames) text = text.Replace(colour.Pattern, CodeOf(colour.Replace), StringComparison.Ordinal);
        return text;
    }

    private static string TextOf(string key, ILocalizationContext? context)
    {
        if (!Dictionary.TryGetValue(key, out var data))
        {
            LogWarning($"Key not found; {key}.", context);
            return key;
        }
        if (data.TryGetValue(Language, out string? text)) return text;
        foreach (var language in LanguageFallbacks)
        {
            if (!data.TryGetValue(language, out text)) continue;
            LogWarning($"Language fallback; {key} => {language}.", context);
            return text;
        }
        return "";
    }

    /// <summary>
    /// Replaces the keys between double braces. A key that leads back to itself is shown as it is, to prevent an endless loop.
    /// </summary>
    private static string ReplaceNested(string key, string text, ILocalizationContext? context, List<string>? within)
    {
        within ??= [];
        within.Add(key);
        foreach (Match match in NestedKey().Matches(text))
        {
            string nested = match.Groups[1].Value;
            text = text.Replace(match.Value, within.Contains(nested) ? nested : Find(nested, context, within), StringComparison.Ordinal);
        }
        within.RemoveAt(within.Count - 1);
        return text;
    }

    private static string Format(string? key, object?[] data, ILocalizationContext? context)
    {
        string text = Find(key, context, null);
        if (string.IsNullOrEmpty(key)) return text;
        if (data.Length == 0)
        {
            LogWarning($"formatting data is empty. (key = {key})", context);
            return text;
        }
        if (!text.Contains($"{{{data.Length - 1}", StringComparison.Ordinal))
        {
            int highest = 0;
            for (int i = data.Length - 2; i > 0 && highest == 0; i--)
                if (text.Contains($"{{{i}", StringComparison.Ordinal)) highest = i;
            data = data[..(highest + 1)];
            LogWarning($"formatting resized to {data.Length}. (key = {key})", context);
        }
        try
        {
            return string.Format(System.Globalization.CultureInfo.InvariantCulture, text, data);
        }
        catch (FormatException e)
        {
            // A stray brace in a text must not break the screen that shows it.
            Engine.Log.Warning($"[Localization.Get] {key}: {e.Message}");
            return text;
        }
    }

    private static string CodeOf(Colour colour)
    {
        string code = colour.ToString();
        return code.Length == 7 ? code + "FF" : code;
    }

    private static void Step(int step)
    {
        if (Registered.Count == 0) return;
        int next = (Registered.IndexOf(Language) + step) % Registered.Count;
        Language = Registered[next < 0 ? Registered.Count - 1 : next];
    }

    private static void Reset()
    {
        Dictionary.Clear();
        Registered.Clear();
        (IsInitialized, Settings, OnInitialize, OnLanguageChanged) = (false, null, null, null);
    }
}
