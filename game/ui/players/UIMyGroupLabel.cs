namespace Stellan.Beta;

/// <summary>Names the player's group, alone or in a sentence.</summary>
public sealed class UIMyGroupLabel : Component
{
    /// <summary>Gets the group's name.</summary>
    [Authored(Required = true)] public Label label;

    /// <summary>Text key of the sentence; left out for the bare name.</summary>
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
