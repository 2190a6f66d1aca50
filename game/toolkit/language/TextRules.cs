/*
 * Checks the text sheets and the keys that content uses to refer to them. CheckSheets empties and
 * refills FileOfKey and Texts, sending each row through CheckRow, and then looks up the keys that
 * texts take in from one another. The field, label and property rules ask Missing, which relies on
 * FileOfKey, so the sheets have to be read before those rules can judge a key.
 */
using System.Text.RegularExpressions;
using Corvane.EngineTools.TextSheetReader;

[assembly: ContentSetup(typeof(TextRules))]

namespace Corvane.EngineTools.LocalizationSystem;

/// <summary>Marks an authored text key. The content check reports keys that no sheet has.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TextKeyAttribute : Attribute;

/// <summary>
/// The content check's rules for texts: each key occurs once and has a text in every language, with the same placeholders.
/// </summary>
internal static partial class TextRules
{
    private const string Folder = "texts";

    /// <summary>
    /// Path of the sheet in which a key was first met; a duplicate does not replace it.
    /// </summary>
    private static readonly Dictionary<string, string> FileOfKey = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, string> Texts = new(StringComparer.Ordinal);

    static TextRules()
    {
        ContentRules.Add(CheckSheets);
        // A marked member may hold one key or a collection of keys. A single string is not a
        // sequence of strings, so it takes the cast; of a collection, only the first missing key
        // is reported.
        ContentRules.AddForFields<TextKeyAttribute>(static (value, _) => (value as IEnumerable<string> ?? [(string)value]).Select(Missing).FirstOrDefault(static m => m != null));
        ContentRules.Add<LocalizeTextLabel>(static (label, tell) => TellMissing(label.key, tell));
        ContentRules.Add<GamePropertyAsset>(static (property, tell) => TellMissing(property.NameKey, tell));
    }

    /// <summary>
    /// Stops after the number, so {0} and {0:N2} both count as {0 and a language may use its own
    /// format.
    /// </summary>
    [GeneratedRegex(@"\{\d+")]
    private static partial Regex Place();

    [GeneratedRegex(@"\{\{([^}]+)\}\}")]
    private static partial Regex Inner();

    /// <summary>Reports a missing key. For texts that are keys only sometimes.</summary>
    public static void TellMissing(string key, Action<string> tell)
    {
        if (Missing(key) is { } message) tell(message);
    }

    /// <summary>Returns the text in the sheet's first language.</summary>
    public static string Find(string key) => Texts.GetValueOrDefault(key, "");

    private static string? Missing(string key) => key == "" || FileOfKey.ContainsKey(key) ? null : $"No text has the key {key}.";

    private static void CheckSheets(Action<ContentFault> report)
    {
        FileOfKey.Clear();
        Texts.Clear();
        foreach (string path in Content.Texts(Folder))
        {
            int line = 1;
            // Captures the variable line rather than its value, so each message carries the row
            // that is being checked at that moment.
            void Tell(string message) => report(new ContentFault(path + ".tsv", line, message));
            try
            {
                foreach (var row in TextSheetObject.CreateFromTsv(path, Content.Text(path)!, true).Convert(static (IReadOnlyDictionary<string, string> row) => row))
                {
                    line++;
                    CheckRow(row, path, Tell);
                }
            }
            catch (Exception e) when (e is ArgumentException or InvalidOperationException)
            {
                Tell(e.Message);
            }
        }
        foreach (var (key, text) in Texts)
            foreach (Match inner in Inner().Matches(text))
                if (!Texts.ContainsKey(inner.Groups[1].Value)) report(new ContentFault(FileOfKey[key] + ".tsv", 1, $"{key} takes in {inner.Groups[1].Value}, which no sheet has"));
    }

    private static void CheckRow(IReadOnlyDictionary<string, string> row, string path, Action<string> tell)
    {
        string key = row.Values.First();
        if (!FileOfKey.TryAdd(key, path)) tell($"{key} stands in {FileOfKey[key]} too");
        // Leaves out the key's column and the columns whose header is no language, which are
        // notes.
        var texts = row.Skip(1).Where(static cell => Localization.TryParseLanguage(cell.Key, out _)).ToList();
        // With no language column, FirstOrDefault gives an empty pair whose Value is null; the key
        // is then stored with "".
        Texts[key] = texts.FirstOrDefault().Value ?? "";
        // A row without any text is intentional.
        bool saysNothing = texts.TrueForAll(static t => t.Value == "");
        string? places = null;
        foreach (var (header, text) in texts)
        {
            if (text == "" && !saysNothing) tell($"{key} has no text in {header}");
            // Order and repetition do not count, since languages arrange sentences differently:
            // "{1} of {0}, {1}" and "{0}: {1}" both give "{0 {1".
            string found = string.Join(' ', Place().Matches(text).Select(static m => m.Value).Distinct().Order(StringComparer.Ordinal));
            // The first language sets the standard for the others, even if it has no placeholders.
            places ??= found;
            if (found != places) tell($"{key} fills in other places in {header} than in the first language");
            if (found != "" && !CanFormat(text)) tell($"{key} has a stray brace in {header}");
        }
    }

    private static bool CanFormat(string text)
    {
        try
        {
            // Double braces enclose keys, so they are removed before the trial: "{{unit}} {0}" is
            // tried as "unit {0}". The ten empty arguments cover {0} to {9}; a higher number
            // throws and counts as a failure.
            _ = string.Format(CultureInfo.InvariantCulture, text.Replace("{{", "", StringComparison.Ordinal).Replace("}}", "", StringComparison.Ordinal), new object[10]);
            return true;
        }
        catch (FormatException)
        {
            return false;
        }
    }
}
