namespace Stellan.Beta;

// Single battles with a chosen party, and saved parties.
public sealed partial class UISettings
{
    public void OpenLoadoutPopup(IReadOnlyList<string?> characterIds, Action<Loadout> onSelect) => ShowUnderConstruction();

    public void OpenTrialDetailDisplay(GameStageLevel stageLevel) => ShowUnderConstruction();

    /// <summary>Only trials open it.</summary>
    public void OpenTrialDetailDisplay(string stageId, int stageLevel) => OpenTrialDetailDisplay(GameStageFactory.Instance.Definitions[stageId].GetLevel(stageLevel));

    public void OpenSectorDisplay(SectorType type) => ShowUnderConstruction();

    public void OpenTowerDisplay() => ShowUnderConstruction();

    public void OpenGoldDisplay() => ShowUnderConstruction();

    /// <summary>A stage that no lane plays. Until it has a screen of its own, the player chooses the lane that goes there.</summary>
    public AbstractUICanvas? OpenDungeonDetailPopup(GameStage gameStage)
    {
        OpenGameSlotSelectDisplay(gameStage);
        return null;
    }
}
