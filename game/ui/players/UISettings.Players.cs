using Services;

namespace Stellan.Beta;

// Screens for chat, rankings and profiles.
public sealed partial class UISettings
{
    /// <summary>Shows the latest messages of the chat, and a field to write a new one.</summary>
    [Authored] public Lazy<UIChatDisplay?>? chatDisplay;

    /// <summary>Lists the players whom the player has blocked.</summary>
    [Authored] public Lazy<UIChatBlocksPopup?>? chatBlocksPopup;

    /// <summary>Reports a message to those who look after the chat.</summary>
    [Authored] public Lazy<UIChatReportPopup?>? chatReportPopup;

    /// <summary>Another player's profile.</summary>
    [Authored] public Lazy<UIUserDetailPopup?>? userDetailPopup;

    public void OpenChatDisplay() => UIChatDisplay.Open(new UIChatRegistry(Template(chatDisplay)));

    public void OpenChatBlocksPopup() => UIChatBlocksPopup.Open(new UIChatBlocksRegistry(Template(chatBlocksPopup)));

    public void OpenChatReportPopup(ChatMessage messageInfo) => UIChatReportPopup.Open(new UIChatReportRegistry(Template(chatReportPopup), messageInfo));

    public void OpenUserDetailPopup(UserInfo info) => UIUserDetailPopup.Open(new UIUserDetailRegistry(Template(userDetailPopup), info));

    public void OpenUserDetailPopup(ChatPlayer info) => UIUserDetailPopup.Open(new UIUserDetailRegistry(Template(userDetailPopup), info));

    /// <summary>Opens a ranking. Each ranking has a template of its own.</summary>
    public UILeaderboardPopup OpenLeaderboardPopup(AbstractLeaderboardAsset leaderboard) =>
        UILeaderboardPopup.Open(new UILeaderboardPopupRegistry(leaderboard, leaderboard.PopupTemplate!.Owner));
}
