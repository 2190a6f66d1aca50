namespace Stellan.UI;

/// <summary>A row with a name and a value, which is hidden if it has nothing to show.</summary>
public sealed class UIKeyValueItem : Component
{
    /// <summary>Shows the name.</summary>
    [Authored(Required = true)] public Label key;

    /// <summary>Shows the value.</summary>
    [Authored(Required = true)] public Label value;

    public void Set(string keyText, string valueText)
    {
        key.Text = keyText;
        value.Text = valueText;
        Owner.ActiveSelf = keyText.Length > 0 && valueText.Length > 0;
    }
}
