namespace Stellan.Beta;

// Quests, blessings and stamp cards.
public sealed partial class UISettings
{
    /// <summary>The quests of the kingdom's board.</summary>
    [Authored] public Lazy<UIQuestDisplay?>? questDisplay;

    /// <summary>The blessings, which start after an advert.</summary>
    [Authored] public Lazy<UIBuffsPopup?>? buffsPopup;

    public void OpenQuestDisplay() => OpenQuestDisplay(QuestType.Daily);

    public void OpenQuestDisplay(QuestType type) => UIQuestDisplay.Open(new UIQuestRegistry(Template(questDisplay), type));

    public void OpenBuffsPopup() => UIBuffsPopup.Open(new UIBuffsRegistry(Template(buffsPopup)));

    public UIStampPopup OpenStampPopup(StampAsset stamp) => UIStampPopup.Open(new UIStampRegistry(stamp.PopupTemplate!.Owner, stamp));

    /// <summary>Opens the stamp card as soon as the player is at home.</summary>
    public void BufferStampPopup(StampAsset stamp) => ProjectManager.I.UI.AddCanvasToBuffer(Turn.Gift, stamp.OpenWaitingPopup);
}
