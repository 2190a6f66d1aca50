namespace Stellan.Beta;

internal static class LabelExtensions
{
    /// <summary>Shows the text of a key, with the arguments in their places; a new language changes it too.</summary>
    public static void SetKey(this Label label, string textKey, params object[] arguments)
    {
        var text = label.Get<LocalizeTextLabel>() ?? label.Owner.Add<LocalizeTextLabel>();
        (text.key, text.Arguments) = (textKey, arguments);
        label.Text = arguments.Length == 0 ? Localization.Get(textKey) : Localization.Get(textKey, arguments);
    }
}
