namespace Stellan.Beta;

// Screens for weapons, armour and artifacts.
public sealed partial class UISettings
{
    /// <summary>Shows a hero's weapon and armour.</summary>
    [Authored] public Lazy<UIItemDetailPopup?>? itemDetailPopup;

    /// <summary>All ways to upgrade items.</summary>
    [Authored] public Lazy<UIItemUpgradeDisplay?>? itemUpgradeDisplay;

    /// <summary>Lists the player's items and makes new ones.</summary>
    [Authored] public Lazy<UIEquipmentDisplay?>? equipmentDisplay;

    /// <summary>Shows all artifacts and looks for more.</summary>
    [Authored] public Lazy<UIArtifactPopup?>? artifactPopup;

    /// <summary>Shows an artifact with its effect at each level.</summary>
    [Authored] public Lazy<UIArtifactDetailPopup?>? artifactDetailPopup;

    /// <summary>Explains what a currency is for, and where it comes from.</summary>
    [Authored] public Lazy<UICurrencyDetailPopup?>? currencyDetailPopup;

    /// <summary>Lets the player choose a hero.</summary>
    [Authored] public Lazy<UICharacterPickPopup?>? characterPickPopup;

    public void OpenItemDetailPopup(CharacterDefinition characterDefinition) => UIItemDetailPopup.Open(new UIItemDetailRegistry(Template(itemDetailPopup), characterDefinition));

    public void OpenItemDetailPopup(Character character) => UIItemDetailPopup.Open(new UIItemDetailRegistry(Template(itemDetailPopup), character));

    public void OpenItemUpgradeDisplay(ItemUpgradeType upgradeType, Item? item = null) =>
        UIItemUpgradeDisplay.Open(new UIItemUpgradeRegistry(Template(itemUpgradeDisplay), upgradeType, item));

    /// <summary>Opens the workshop.</summary>
    /// <param name="index">Index of the tab: 1 lists all items, 0 and 2 make new ones. Below 0, the tab that was shown last.</param>
    public void OpenEquipmentDisplay(int index) => UIEquipmentDisplay.Open(new UIEquipmentRegistry(Template(equipmentDisplay), index));

    public void OpenArtifactPopup() => UIArtifactPopup.Open(new UIArtifactRegistry(Template(artifactPopup)));

    public void OpenArtifactDetailPopup(ItemDefinition artifactDefinition) => UIArtifactDetailPopup.Open(new UIArtifactDetailRegistry(Template(artifactDetailPopup), artifactDefinition));

    public void OpenArtifactDetailPopup(Item artifact) => UIArtifactDetailPopup.Open(new UIArtifactDetailRegistry(Template(artifactDetailPopup), artifact));

    public void OpenCurrencyDetailPopup(Currency currency) => UICurrencyDetailPopup.Open(new UICurrencyDetailRegistry(Template(currencyDetailPopup), currency));

    /// <summary>Lets the player choose a character of the tier, for one unit of the currency.</summary>
    public UICharacterPickPopup OpenCharacterPickPopup(Tier tier, string currencyId) => UICharacterPickPopup.Open(new UICharacterPickRegistry(Template(characterPickPopup), tier, currencyId));
}
