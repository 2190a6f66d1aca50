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

/// <summary>Shows a text that the server's title data holds.</summary>
public sealed class UITitleDatabaseTextLabel : Component
{
    /// <summary>The label on the same object when left out.</summary>
    [Authored] public Label? label;

    /// <summary>The title data's key.</summary>
    [Authored] public string key = "";

    /// <summary>The title data names a text key instead of a text.</summary>
    [Authored] public bool isLocalizeKey;

    protected override void OnReset() => label ??= Get<Label>();

    protected override void OnStart()
    {
        if (key.Length == 0 || label == null) return;
        string text = FablewickTitleDatabase.Instance.GetString(key, "");
        if (isLocalizeKey) label.Owner.Add(new LocalizeTextLabel { key = text });
        else label.Text = text;
    }
}

/// <summary>Shows a number times a factor; templates bind it to a slider.</summary>
public sealed class FloatToStringSetter : Component
{
    /// <summary>The label.</summary>
    [Authored(Required = true)] public Label text;

    /// <summary>The number is multiplied by it.</summary>
    [Authored] public float factor = 1;

    /// <summary>A format with the number as {0}; the bare number when left out.</summary>
    [Authored] public string format = "";

    public void Set(float value)
    {
        float number = factor * value;
        text.Text = format.Length == 0
            ? number.ToString(CultureInfo.InvariantCulture)
            : string.Format(CultureInfo.InvariantCulture, format, number);
    }
}

/// <summary>Shows the game's version.</summary>
public sealed class UIApplicationVersion : Component
{
    /// <summary>The label.</summary>
    [Authored(Required = true)] public Label label;

    protected override void OnStart() => label.Text = Application.Version;
}
