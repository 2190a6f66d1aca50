namespace Stellan.Beta;

// Screens of the codex of all heroes.
public sealed partial class UISettings
{
    /// <summary>All entries, by race.</summary>
    [Authored] public Lazy<UICollectiblesDisplay?>? collectiblesDisplay;

    /// <summary>Shows an entry of the codex and its effect.</summary>
    [Authored] public Lazy<UICollectibleDetailPopup?>? collectibleDetailPopup;

    public void OpenCollectiblesDisplay() => UICollectiblesDisplay.Open(new UICollectiblesRegistry(Template(collectiblesDisplay)));

    public void OpenCollectibleDetailPopup(Collectible? collectible) => UICollectibleDetailPopup.Open(new UICollectibleDetailRegistry(Template(collectibleDetailPopup), collectible));
}
