namespace Stellan.UI;

/// <summary>Gives a label another font or size in some languages. A language without an entry keeps the last one's.</summary>
public sealed class UILocalizeTextLabel : Component, IPingReceiver
{
    public sealed class LocalizeData
    {
        /// <summary>The language.</summary>
        [Authored] public DeviceLanguage language;

        /// <summary>Keeps the label's own when left out.</summary>
        [Authored] public string font = "";

        /// <summary>Keeps the label's own when 0.</summary>
        [Authored] public float fontSize;
    }

    /// <summary>The label on the same object when left out.</summary>
    [Authored] public Label? label;

    /// <summary>One entry a language.</summary>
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
