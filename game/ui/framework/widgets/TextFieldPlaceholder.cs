namespace Stellan.Beta;

/// <summary>Says in the player's language what a text field beside it is for, while that is empty.</summary>
public sealed class TextFieldPlaceholder : Component
{
    /// <summary>Text key of what the empty field says.</summary>
    [Authored(Required = true), TextKey] public string textKey = "";

    protected override void OnEnable()
    {
        if (Get<TextField>() is { } field) field.Placeholder = Localization.Get(textKey);
    }
}
