namespace Stellan.Beta;

/// <summary>Says in the player's language what a text field beside it is for, while that is empty.</summary>
public sealed class TextFieldPlaceholder : Component, IPingReceiver
{
    /// <summary>Text key of what the empty field says.</summary>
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
