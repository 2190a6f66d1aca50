namespace Stellan.UI;

/// <summary>Shows a text from the server's title data.</summary>
public sealed class UITitleDatabaseTextLabel : Component
{
    /// <summary>Shows the text. When left out, the label on the same object.</summary>
    [Authored] public Label? label;

    /// <summary>Key of the text in the title data.</summary>
    [Authored] public string key = "";

    /// <summary>Whether the title data contains a text key instead of a text.</summary>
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

/// <summary>Shows a number multiplied by a factor. Templates bind it to a slider.</summary>
public sealed class FloatToStringSetter : Component
{
    /// <summary>Shows the number.</summary>
    [Authored(Required = true)] public Label text;

    /// <summary>Factor by which the number is multiplied.</summary>
    [Authored] public float factor = 1;

    /// <summary>Format of the text, with the number as {0}. When left out, only the number is shown.</summary>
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
    /// <summary>Shows the version's number.</summary>
    [Authored(Required = true)] public Label label;

    protected override void OnStart() => label.Text = Application.Version;
}
