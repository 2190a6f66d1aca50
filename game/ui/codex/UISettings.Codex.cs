namespace Stellan.Beta;

// The book of all heroes.
public sealed partial class UISettings
{
    public void OpenCollectiblesDisplay() => ShowUnderConstruction();

    public void OpenCollectibleDetailPopup(Collectible? collectible) => ShowUnderConstruction();
}
