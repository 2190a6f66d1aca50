namespace Stellan.UI;

/// <summary>Shows a text that the server's title data holds.</summary>
public sealed class UITitleDatabaseTextLabel : Component
{
    /// <summary>The label on the same object when left out.</summary>
    [Authored] public Label? label;

    /// <summary>Names the text in the title data.</summary>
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
    /// <summary>Gets the number.</summary>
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
    /// <summary>Gets the version's number.</summary>
    [Authored(Required = true)] public Label label;

    protected override void OnStart() => label.Text = Application.Version;
}
