namespace Stellan.Beta;

// Weapons, armour and artifacts.
public sealed partial class UISettings
{
    /// <summary>A hero's weapon and armour.</summary>
    [Authored] public Lazy<UIItemDetailPopup?>? itemDetailPopup;

    /// <summary>All ways to upgrade items.</summary>
    [Authored] public Lazy<UIItemUpgradeDisplay?>? itemUpgradeDisplay;

    /// <summary>The workshop: what there is, and what can be made.</summary>
    [Authored] public Lazy<UIEquipmentDisplay?>? equipmentDisplay;

    /// <summary>All artifacts, found or not, and the search for more.</summary>
    [Authored] public Lazy<UIArtifactPopup?>? artifactPopup;

    /// <summary>One artifact with what it does, level by level.</summary>
    [Authored] public Lazy<UIArtifactDetailPopup?>? artifactDetailPopup;

    /// <summary>What a currency is for, and where it comes from.</summary>
    [Authored] public Lazy<UICurrencyDetailPopup?>? currencyDetailPopup;

    /// <summary>Lets the player choose a hero.</summary>
    [Authored] public Lazy<UICharacterPickPopup?>? characterPickPopup;

    public void OpenItemDetailPopup(CharacterDefinition characterDefinition) => UIItemDetailPopup.Open(new UIItemDetailRegistry(Template(itemDetailPopup), characterDefinition));

    public void OpenItemDetailPopup(Character character) => UIItemDetailPopup.Open(new UIItemDetailRegistry(Template(itemDetailPopup), character));

    public void OpenItemUpgradeDisplay(ItemUpgradeType upgradeType, Item? item = null) =>
        UIItemUpgradeDisplay.Open(new UIItemUpgradeRegistry(Template(itemUpgradeDisplay), upgradeType, item));

    /// <param name="index">The tab: 1 lists all items, 0 and 2 make new ones; below 0 the one shown last.</param>
    public void OpenEquipmentDisplay(int index) => UIEquipmentDisplay.Open(new UIEquipmentRegistry(Template(equipmentDisplay), index));

    public void OpenArtifactPopup() => UIArtifactPopup.Open(new UIArtifactRegistry(Template(artifactPopup)));

    public void OpenArtifactDetailPopup(ItemDefinition artifactDefinition) => UIArtifactDetailPopup.Open(new UIArtifactDetailRegistry(Template(artifactDetailPopup), artifactDefinition));

    public void OpenArtifactDetailPopup(Item artifact) => UIArtifactDetailPopup.Open(new UIArtifactDetailRegistry(Template(artifactDetailPopup), artifact));

    public void OpenCurrencyDetailPopup(Currency currency) => UICurrencyDetailPopup.Open(new UICurrencyDetailRegistry(Template(currencyDetailPopup), currency));

    /// <summary>Spends one of the currency on a character of the tier.</summary>
    public UICharacterPickPopup OpenCharacterPickPopup(Tier tier, string currencyId) => UICharacterPickPopup.Open(new UICharacterPickRegistry(Template(characterPickPopup), tier, currencyId));
}
