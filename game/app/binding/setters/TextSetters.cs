namespace Stellan.DataBind;

/// <summary>Shows a value as text.</summary>
public sealed class TextLabelStringTextSetter : AbstractSetter
{
    /// <summary>The label on the same object when left out.</summary>
    [Authored] public Label? reference;

    /// <summary>Puts the value's text into <see cref="format"/>.</summary>
    [Authored] public bool useFormat;

    /// <summary>A format with the value's text as {0}; number formats don't apply.</summary>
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
    /// <summary>The label on the same object when left out.</summary>
    [Authored] public Label? reference;

    /// <summary>The key shown until one is bound.</summary>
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
        // A list's cell may have named somebody else's before.
        if (to == null || textKey == "") reference.Text = "";
        else SetText();
    }

    private void SetText()
    {
        if (!string.IsNullOrEmpty(textKey) && reference != null) reference.Text = Localization.GetLocalizedString(this, textKey);
    }
}
