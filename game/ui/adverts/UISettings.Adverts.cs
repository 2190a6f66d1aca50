using Services;

namespace Stellan.Beta;

// Screens for adverts that the player watches for a reward.
public sealed partial class UISettings
{
    /// <summary>Covers the game while an advert is running.</summary>
    [Authored] public Lazy<UIAdvertPopup?>? advertPopup;

    public UIAdvertPopup OpenAdvertPopup(IAdvertScreen screen) => UIAdvertPopup.Open(new UIAdvertRegistry(Template(advertPopup), screen));
}
