namespace Stellan.Beta;

// Weapons, armour, artifacts and the pages that explain.
public sealed partial class UISettings
{
    public void OpenItemDetailPopup(CharacterDefinition characterDefinition) => ShowUnderConstruction();

    public void OpenItemDetailPopup(Character character) => ShowUnderConstruction();

    public void OpenItemUpgradeDisplay(ItemUpgradeType upgradeType, Item? item = null) => ShowUnderConstruction();

    public void OpenEquipmentDisplay(int index) => ShowUnderConstruction();

    public void OpenArtifactPopup() => ShowUnderConstruction();

    public void OpenArtifactDetailPopup(ItemDefinition artifactDefinition) => ShowUnderConstruction();

    public void OpenArtifactDetailPopup(Item artifact) => ShowUnderConstruction();

    public void OpenCurrencyDetailPopup(Currency currency) => ShowUnderConstruction();

    /// <summary>Spends one ticket on a character of the tier.</summary>
    public void OpenCharacterPickPopup(Tier tier, string currencyId) => ShowUnderConstruction();

    public void OpenDefeatHelpPopup() => ShowUnderConstruction();

    public void OpenElementHelpPopup() => ShowUnderConstruction();

    public void OpenRaceHelpPopup() => ShowUnderConstruction();

    public void OpenJobHelpPopup() => ShowUnderConstruction();

    public void OpenSummonHelpPopup() => ShowUnderConstruction();
}
