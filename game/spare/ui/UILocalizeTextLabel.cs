namespace Stellan.UI;

/// <summary>
/// Changes a label's font and size for some languages. In a language without an entry, the label keeps what the previous language has set.
/// </summary>
public sealed class UILocalizeTextLabel : Component, IPingReceiver
{
    public sealed class LocalizeData
    {
        /// <summary>The language.</summary>
        [Authored] public DeviceLanguage language;

        /// <summary>Name of the font. If it is left out, the font isn't changed.</summary>
        [Authored] public string font = "";

        /// <summary>Size of the font. If it is 0, the size isn't changed.</summary>
        [Authored] public float fontSize;
    }

    /// <summary>The label. If it is left out, the one on the same object is used.</summary>
    [Authored] public Label? label;

    /// <summary>An entry for each language with other settings.</summary>
    [Authored] public LocalizeData[]? data;

    protected override void OnReset() => label ??= Get<Label>();

    protected override void OnEnable()
    {
        Refresh();
        this.Listen<LanguageChanged>(OnLanguageChanged);
    }

    public void Refresh()
    {
        var entry = data == null ? null : Array.Find(data, d => d.language == Localization.Language);
        if (entry == null || label == null) return;
        if (entry.font.Length > 0) label.Font = Font.Find(entry.font);
        if (entry.fontSize > 0) label.Size = entry.fontSize;
    }

    private bool OnLanguageChanged(LanguageChanged _)
    {
        Refresh();
        return true;
    }
}
