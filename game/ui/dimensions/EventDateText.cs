namespace Stellan.Beta;

/// <summary>Tells how long an event's world stays open, as the server says it.</summary>
public sealed class EventDateText : Component
{
    /// <summary>Gets the text.</summary>
    [Authored(Required = true)] public Label label;

    /// <summary>Of the special world; else of the running event's.</summary>
    [Authored] public bool isSpecial;

    /// <summary>Text key with the server's text as {0}.</summary>
    [Authored, TextKey] public string textKey = "";

    protected override void OnEnable()
    {
        var module = ProjectManager.I.Dimension;
        string until = isSpecial ? module.SpecialDescription : module.ActiveEventDescription;
        label.Text = until == "" ? "" : string.Format(CultureInfo.InvariantCulture, Localization.Get(textKey), until);
    }
}
