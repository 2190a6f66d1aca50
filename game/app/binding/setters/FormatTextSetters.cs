namespace Stellan.DataBind;

/// <summary>An argument of a text, which can itself be the key of a text.</summary>
public sealed class LocalizableArgument
{
    /// <summary>The setter that provides the value.</summary>
    [Authored] public ObjectSetter? source;

    /// <summary>Whether the value is a key whose text is to be shown.</summary>
    [Authored] public bool isLocalizationKey;
}

/// <summary>Fills a format with arguments if their number matches.</summary>
internal static class ArgumentFormat
{
    /// <summary>
    /// Fills the format if its highest placeholder matches the number of arguments ({3} also accepts more than four). Otherwise returns the
    /// format unchanged.
    /// </summary>
    public static string Fill(string format, string[] arguments)
    {
        bool fits = (format.Contains("{3}", StringComparison.Ordinal) && arguments.Length >= 4)
            || (format.Contains("{2}", StringComparison.Ordinal) && arguments.Length == 3)
            || (format.Contains("{1}", StringComparison.Ordinal) && arguments.Length == 2)
            || (format.Contains("{0}", StringComparison.Ordinal) && arguments.Length == 1);
        return fits ? string.Format(CultureInfo.InvariantCulture, format, [.. arguments.Take(4)]) : format;
    }

    /// <summary>
    /// Returns the value as text. Tags in it are shown as they are, because only texts from the sheets may contain formatting.
    /// </summary>
    public static string Text(object value) => ForeignText.Literal(Convert.ToString(value, CultureInfo.InvariantCulture) ?? "");
}

/// <summary>Shows a localised format, whose key is bound, filled with bound arguments.</summary>
public sealed class TextLabelLocalizedFormatTextSetter : AbstractSetter, IObjectRetriever, ILocalizationContext
{
    /// <summary>The label; the one on the same object if left out.</summary>
    [Authored] public Label? reference;

    /// <summary>Whether <see cref="localizableArguments"/> are used instead of <see cref="arguments"/>.</summary>
    [Authored] public bool argumentsAreLocalizable;

    /// <summary>The setters that provide the values for {0}, {1} and so on.</summary>
    [Authored] public ObjectSetter[] arguments = [];

    /// <summary>The same for values that can be keys of texts.</summary>
    [Authored] public LocalizableArgument[] localizableArguments = [];

    /// <summary>Whether an argument that becomes null is shown as empty instead of keeping its last text.</summary>
    [Authored] public bool reflectEmptyArguments;

    private string[]? _args;
    private string? _textKey;

    public SceneObject gameObject => Owner;

    private int ArgumentCount => argumentsAreLocalizable ? localizableArguments.Length : arguments.Length;

    protected override void OnReset() => reference ??= Get<Label>();

    protected override void OnEnable()
    {
        for (int i = 0; i < ArgumentCount; i++) Argument(i)?.Connect(this, i);
        Localization.OnLanguageChanged += SetText;
        SetText();
    }

    protected override void OnDisable()
    {
        Localization.OnLanguageChanged -= SetText;
        for (int i = 0; i < ArgumentCount; i++) Argument(i)?.Disconnect(this);
    }

    void IObjectRetriever.OnValueChanged(int index, object? value)
    {
        if (value == null && !reflectEmptyArguments) return;
        _args ??= NewArguments();
        string text = value == null ? "" : ArgumentFormat.Text(value);
        bool isKey = argumentsAreLocalizable && localizableArguments[index].isLocalizationKey;
        _args[index] = value != null && isKey ? Localization.GetLocalizedString(this, text) : text;
        SetText();
    }

    protected override void OnValueChanged(object? from, object? to)
    {
        if (reference == null) return;
        if (to == null)
        {
            reference.Text = "";
            return;
        }
        _textKey = to.ToString();
        SetText();
    }

    private ObjectSetter? Argument(int index) => argumentsAreLocalizable ? localizableArguments[index].source : arguments[index];

    private string[] NewArguments() => [.. Enumerable.Repeat("", ArgumentCount)];

    private void SetText()
    {
        if (string.IsNullOrEmpty(_textKey) || reference == null) return;
        reference.Text = ArgumentFormat.Fill(Localization.GetLocalizedString(this, _textKey), _args ??= NewArguments());
    }
}

/// <summary>Shows an authored format filled with bound arguments. The format itself isn't bound.</summary>
public sealed class TextLabelFormatStringTextSetter : Component, IObjectRetriever, ILocalizationContext
{
    /// <summary>The label; the one on the same object if left out.</summary>
    [Authored] public Label? reference;

    /// <summary>Whether <see cref="localizableArguments"/> are used instead of <see cref="arguments"/>.</summary>
    [Authored] public bool argumentsAreLocalizable;

    /// <summary>The setters that provide the values for {0}, {1} and so on.</summary>
    [Authored] public ObjectSetter[] arguments = [];

    /// <summary>The same for values that can be keys of texts.</summary>
    [Authored] public LocalizableArgument[] localizableArguments = [];

    /// <summary>Whether an argument that becomes null is shown as empty instead of keeping its last text.</summary>
    [Authored] public bool reflectEmptyArguments;

    /// <summary>The format or, with <see cref="formatIsLocalizationKey"/>, its key.</summary>
    [Authored] public string format = "";

    /// <summary>Whether <see cref="format"/> is a key.</summary>
    [Authored] public bool formatIsLocalizationKey;

    private string[]? _args;

    public SceneObject gameObject => Owner;

    private int ArgumentCount => argumentsAreLocalizable ? localizableArguments.Length : arguments.Length;

    protected override void OnReset() => reference ??= Get<Label>();

    protected override void OnEnable()
    {
        Each((source, i) => source.Connect(this, i), nameof(OnEnable));
        Localization.OnLanguageChanged += SetText;
    }

    protected override void OnDisable()
    {
        Localization.OnLanguageChanged -= SetText;
        Each((source, _) => source.Disconnect(this), nameof(OnDisable));
    }

    void IObjectRetriever.OnValueChanged(int index, object? value)
    {
        try
        {
            if (value == null && !reflectEmptyArguments) return;
            _args ??= NewArguments();
            _args[index] = value == null ? "" : ArgumentFormat.Text(value);
            SetText();
        }
        catch (Exception)
        {
            Debug.LogError($"{Owner.Place()} - {GetType().Name} - OnValueChanged - {index} - {value}");
        }
    }

    private void Each(Action<ObjectSetter, int> action, string step)
    {
        try
        {
            for (int i = 0; i < ArgumentCount; i++) action((argumentsAreLocalizable ? localizableArguments[i].source : arguments[i])!, i);
        }
        catch (Exception e)
        {
            throw new NullReferenceException($"{Owner.Place()} - {GetType().Name} - {step}", e);
        }
    }

    private string[] NewArguments() => [.. Enumerable.Repeat("", ArgumentCount)];

    private void SetText()
    {
        if (reference == null) return;
        _args ??= NewArguments();
        string[] texts = [.. _args.Select((text, i) => argumentsAreLocalizable && localizableArguments[i].isLocalizationKey ? Localization.GetLocalizedString(this, text) : text)];
        reference.Text = ArgumentFormat.Fill(formatIsLocalizationKey ? Localization.GetLocalizedString(this, format) : format, texts);
    }
}
