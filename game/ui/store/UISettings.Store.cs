namespace Stellan.Beta;

// Goods, offers, passes and pay for time away.
public sealed partial class UISettings
{
    public void OpenLootPopup() => ShowUnderConstruction();

    public void OpenLoftPopup() => ShowUnderConstruction();

    public void OpenOrePopup() => ShowUnderConstruction();

    public void OpenPubPopup() => ShowUnderConstruction();

    public void OpenRemoveAdPopup() => ShowUnderConstruction();

    public void OpenBossTryPackagePopup() => ShowUnderConstruction();

    public void OpenArtifactPackagePopup() => ShowUnderConstruction();

    public void OpenPopupListDisplay(UIPopupListDisplay.Category category) => ShowUnderConstruction();

    public void OpenBattlepassDisplay(BattlepassType type) => ShowUnderConstruction();

    public void OpenBattlepass2Display() => ShowUnderConstruction();

    /// <summary>The pass of a trial place.</summary>
    public void OpenTrialBattlepassDisplay(SectorType type) => ShowUnderConstruction();

    public void OpenArenaStorePopup() => ShowUnderConstruction();

    public void OpenRoguelikeStorePopup() => ShowUnderConstruction();
}
