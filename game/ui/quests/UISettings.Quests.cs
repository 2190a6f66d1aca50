namespace Stellan.Beta;

// Quests, blessings and stamp cards.
public sealed partial class UISettings
{
    public void OpenQuestDisplay() => ShowUnderConstruction();

    public void OpenBuffsPopup() => ShowUnderConstruction();

    public UIStampPopup OpenStampPopup(StampAsset stamp) => UIStampPopup.Open(new UIStampRegistry(stamp.popupTemplate!.Owner, stamp));

    /// <summary>Opens the card now, or when the popups before it have closed.</summary>
    public void BufferStampPopup(StampAsset stamp) => ProjectManager.I.UI.AddCanvasToBuffer(() => OpenStampPopup(stamp));
}
