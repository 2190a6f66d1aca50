namespace Stellan.Beta;

internal static class LabelExtensions
{
    /// <summary>
    /// Shows the localised text of a key, with the arguments filled in. The text changes when the player chooses another language.
    /// </summary>
    public static void SetKey(this Label label, string textKey, params object[] arguments)
    {
        var text = label.Get<LocalizeTextLabel>() ?? label.Owner.Add<LocalizeTextLabel>();
        (text.key, text.Arguments) = (textKey, arguments);
        label.Text = arguments.Length == 0 ? Localization.Get(textKey) : Localization.Get(textKey, arguments);
    }
}
