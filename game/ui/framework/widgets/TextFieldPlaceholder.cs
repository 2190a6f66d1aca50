namespace Stellan.Beta;

/// <summary>Sets the placeholder of the text field on the same object in the player's language.</summary>
public sealed class TextFieldPlaceholder : Component, IPingReceiver
{
    /// <summary>Text key of the placeholder.</summary>
    [Authored(Required = true), TextKey] public string textKey = "";

    protected override void OnEnable()
    {
        Refresh();
        this.Listen<LanguageChanged>(_ => Refresh());
    }

    private bool Refresh()
    {
        if (Get<TextField>() is { } field) field.Placeholder = Localization.Get(textKey);
        return true;
    }
}
