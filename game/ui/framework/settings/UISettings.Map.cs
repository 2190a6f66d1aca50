namespace Stellan.Beta;

// What the world map leads to.
public sealed partial class UISettings
{
    /// <summary>Only trials open it.</summary>
    public void OpenTrialDetailDisplay(string stageId, int stageLevel) => OpenTrialDetailDisplay(GameStageFactory.Instance.Definitions[stageId].GetLevel(stageLevel));
}
