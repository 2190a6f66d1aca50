using System.Collections;

namespace Corvane.EngineTools.LocalizationSystem;

/// <summary>The texts of one key by language. An empty text counts as a text.</summary>
public sealed class LocalizationData : IReadOnlyDictionary<DeviceLanguage, string>
{
    private readonly Dictionary<DeviceLanguage, string> _texts = [];

    /// <summary>
    /// Reads a row of a sheet. The first column is the key, columns with a language as their header are texts, and other columns are notes.
    /// </summary>
    public LocalizationData(IReadOnlyDictionary<string, string> row)
    {
        bool isFirst = true;
        foreach (var (header, text) in row)
        {
            if (isFirst) Key = text;
            else Add(header, text);
            isFirst = false;
        }
    }

    /// <summary>Reads a row from its headers and values. The column after the key is ignored.</summary>
    public LocalizationData(IReadOnlyList<string> headers, IReadOnlyList<string> values)
    {
        Key = values[0];
        for (int i = 2; i < headers.Count; i++) Add(headers[i], values[i]);
    }

    public string Key { get; } = "";

    public string this[DeviceLanguage key] => _texts[key];
    public IEnumerable<DeviceLanguage> Keys => _texts.Keys;
    public IEnumerable<string> Values => _texts.Values;
    public int Count => _texts.Count;

    public bool ContainsKey(DeviceLanguage key) => _texts.ContainsKey(key);

    public bool TryGetValue(DeviceLanguage key, [MaybeNullWhen(false)] out string value) => _texts.TryGetValue(key, out value);

    public IEnumerator<KeyValuePair<DeviceLanguage, string>> GetEnumerator() => _texts.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private void Add(string header, string text)
    {
        if (Localization.TryParseLanguage(header, out var language))
        {
            Localization.RegisterLanguage(language);
            _texts.Add(language, text);
        }
        else if (Localization.Settings?.ExceptionOnInvalidLanguageData == true)
        {
            throw new FormatException($"[LocalizationData()] Invalid language name; {header}.");
        }
    }
}
