using Services;

namespace Stellan.Beta;

// Adverts that the player watches for a reward.
public sealed partial class UISettings
{
    /// <summary>Shows the advert that runs.</summary>
    [Authored] public Lazy<UIAdvertPopup?>? advertPopup;

    public UIAdvertPopup OpenAdvertPopup(IAdvertScreen screen) => UIAdvertPopup.Open(new UIAdvertRegistry(Template(advertPopup), screen));
}
