namespace Stellan.Beta;

// What home tells.
public sealed partial class UISettings
{
    /// <summary>Tells of something new.</summary>
    [Authored] public Lazy<UINewsPopup?>? newsPopup;

    /// <summary>Now, or when the popups before it have closed.</summary>
    public UINewsPopup OpenNewsPopup(UINews news) => UINewsPopup.Open(new UINewsRegistry(Template(newsPopup), news));
}
