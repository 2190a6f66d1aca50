namespace Stellan.Beta;

// The book of all heroes.
public sealed partial class UISettings
{
    /// <summary>All entries, by race.</summary>
    [Authored] public Lazy<UICollectiblesDisplay?>? collectiblesDisplay;

    /// <summary>One entry of the codex, with what it adds.</summary>
    [Authored] public Lazy<UICollectibleDetailPopup?>? collectibleDetailPopup;

    public void OpenCollectiblesDisplay() => UICollectiblesDisplay.Open(new UICollectiblesRegistry(Template(collectiblesDisplay)));

    public void OpenCollectibleDetailPopup(Collectible? collectible) => UICollectibleDetailPopup.Open(new UICollectibleDetailRegistry(Template(collectibleDetailPopup), collectible));
}
