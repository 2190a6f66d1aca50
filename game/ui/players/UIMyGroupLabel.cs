namespace Stellan.Beta;

/// <summary>Shows the name of the player's group, alone or in a sentence.</summary>
public sealed class UIMyGroupLabel : Component
{
    /// <summary>Shows the name or the sentence.</summary>
    [Authored(Required = true)] public Label label;

    /// <summary>Text key of the sentence. When left out, only the name is shown.</summary>
    [Authored, TextKey] public string textKey = "";

    protected override void OnEnable()
    {
        Localization.OnLanguageChanged += Show;
        Show();
    }

    protected override void OnDisable() => Localization.OnLanguageChanged -= Show;

    private void Show()
    {
        string name = Localization.Get($"Parlane.Group.{ProjectManager.I.Groups.MyGroup?.Name}.Name");
        label.Text = textKey.Length == 0 ? name : Localization.Get(textKey, name);
    }
}
