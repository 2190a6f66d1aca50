namespace Stellan.Beta;

internal static class LabelExtensions
{
    /// <summary>Shows the text of a key; a new language changes it too.</summary>
    public static void SetKey(this Label label, string textKey)
    {
        var text = label.Get<LocalizeTextLabel>() ?? label.Owner.Add<LocalizeTextLabel>();
        text.key = textKey;
        label.Text = Localization.Get(textKey);
    }
}
