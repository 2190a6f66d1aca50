namespace Stellan.DataBind;

/// <summary>Shows a bound value as text.</summary>
public sealed class TextLabelStringTextSetter : AbstractSetter
{
    /// <summary>The label; the one on the same object if left out.</summary>
    [Authored] public Label? reference;

    /// <summary>Whether the value's text is put into <see cref="format"/>.</summary>
    [Authored] public bool useFormat;

    /// <summary>A format with {0} for the value's text; number formats have no effect.</summary>
    [Authored] public string format = "";

    protected override void OnReset() => reference ??= Get<Label>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (reference == null) return;
        string text = to == null ? "" : Convert.ToString(to, CultureInfo.InvariantCulture) ?? "";
        reference.Text = useFormat && to != null ? string.Format(CultureInfo.InvariantCulture, format, text) : text;
    }
}

/// <summary>Shows the text of a bound key in the player's language.</summary>
public sealed class TextLabelLocalizedTextSetter : AbstractSetter, ILocalizationContext
{
    /// <summary>The label; the one on the same object if left out.</summary>
    [Authored] public Label? reference;

    /// <summary>Key of the text that is shown until a key is bound.</summary>
    [Authored, TextKey] public string? textKey;

    public SceneObject gameObject => Owner;

    protected override void OnReset() => reference ??= Get<Label>();

    protected override void OnEnable()
    {
        Localization.OnLanguageChanged += SetText;
        SetText();
    }

    protected override void OnDisable() => Localization.OnLanguageChanged -= SetText;

    protected override void OnValueChanged(object? from, object? to)
    {
        if (reference == null) return;
        if (to != null) textKey = to.ToString();
        // Clears the text, because a list may reuse the cell for another entry.
        if (to == null || textKey == "") reference.Text = "";
        else SetText();
    }

    private void SetText()
    {
        if (!string.IsNullOrEmpty(textKey) && reference != null) reference.Text = Localization.GetLocalizedString(this, textKey);
    }
}
