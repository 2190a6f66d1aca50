namespace Stellan.UI;

/// <summary>A row that hides itself when it has nothing to show.</summary>
public sealed class UIKeyValueItem : Component
{
    /// <summary>Gets what it is about.</summary>
    [Authored(Required = true)] public Label key;

    /// <summary>Gets how much it is.</summary>
    [Authored(Required = true)] public Label value;

    public void Set(string keyText, string valueText)
    {
        key.Text = keyText;
        value.Text = valueText;
        Owner.ActiveSelf = keyText.Length > 0 && valueText.Length > 0;
    }
}
