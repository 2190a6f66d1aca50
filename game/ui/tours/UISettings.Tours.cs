namespace Stellan.Beta;

// News on the home screen.
public sealed partial class UISettings
{
    /// <summary>Announces something new.</summary>
    [Authored] public Lazy<UINewsPopup?>? newsPopup;

    /// <summary>Opens the popup now, or after the popups before it have closed.</summary>
    public UINewsPopup OpenNewsPopup(UINews news) => UINewsPopup.Open(new UINewsRegistry(Template(newsPopup), news));
}
