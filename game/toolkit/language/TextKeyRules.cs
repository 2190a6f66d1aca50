/*
 * Checks that text keys used in content name a row of the sheets. The static constructor registers
 * ReadSheets and the lookups; ReadSheets fills the shared set Keys and reports faulty rows, and
 * Missing compares a key with that set. The lookups therefore give useful answers only after the
 * sheets have been read.
 */
using Corvane.EngineTools.TextSheetReader;
using Engine;

[assembly: ContentSetup(typeof(Corvane.EngineTools.LocalizationSystem.TextKeyRules))]

namespace Corvane.EngineTools.LocalizationSystem;

/// <summary>Marks an authored text that names a row of the sheets in <c>content/texts</c>. The content check looks it up.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TextKeyAttribute : Attribute;

/// <summary>What the content check asks of the sheets and of all that names one of their rows.</summary>
internal static class TextKeyRules
{
    private const string Folder = "texts";

    private static readonly DeviceLanguage[] Languages = [DeviceLanguage.Korean, DeviceLanguage.English];
    private static readonly HashSet<string> Keys = new(StringComparer.Ordinal);

    static TextKeyRules()
    {
        ContentRules.Add(ReadSheets);
        ContentRules.AddForFields<TextKeyAttribute>(static (key, _) => Missing((string)key));
        ContentRules.Add<LocalizeTextLabel>(static (label, tell) => Tell(label.key, tell));
    }

    /// <summary>For rules about a key that only sometimes is one.</summary>
    public static void Tell(string key, Action<string> tell)
    {
        if (Missing(key) is { } message) tell(message);
    }

    /// <summary>
    /// Returns null if there is nothing to report. An empty key passes, since it names no row.
    /// </summary>
    private static string? Missing(string key)
    {
        if (key.Length == 0 || Keys.Contains(key)) return null;
        // Keys compares exactly, so Menu_Start fails where the sheet has menu_start; this second
        // search ignores case and names the row that was probably meant.
        string near = Keys.FirstOrDefault(k => k.Equals(key, StringComparison.OrdinalIgnoreCase)) is { } same ? $" Did you mean {same}?" : "";
        return $"No sheet in {Folder} has a row {key}.{near}";
    }

    private static void ReadSheets(Action<ContentFault> report)
    {
        // Without this, a second run would report the keys of the first as duplicates.
        Keys.Clear();
        foreach (string path in Content.Texts(Folder))
        {
            try
            {
                ReadSheet(path, report);
            }
            catch (Exception e)
            {
                // An exception ends only this sheet: its earlier rows stay in Keys and the next
                // sheets are still read.
                report(new ContentFault(path + ".tsv", 0, e.Message));
            }
        }
    }

    private static void ReadSheet(string path, Action<ContentFault> report)
    {
        using var sheet = TextSheetObject.CreateFromTsv(path, Content.Text(path)!, true);
        int line = 1;
        foreach (var row in sheet.Convert(static (IReadOnlyDictionary<string, string> cells) => cells))
        {
            line++;
            string key = row.Values.FirstOrDefault("");
            if (!Keys.Add(key)) report(new ContentFault(path + ".tsv", line, $"{key} stands in the sheets twice"));
            // A missing column yields null and an empty cell yields "", and both are reported as a
            // missing text.
            foreach (var language in Languages)
                if (string.IsNullOrEmpty(row.GetValueOrDefault(language.ToString()))) report(new ContentFault(path + ".tsv", line, $"{key} has no {language} text"));
        }
    }
}
