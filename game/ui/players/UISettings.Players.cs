using Services;

namespace Stellan.Beta;

// Chat, rankings and profiles.
public sealed partial class UISettings
{
    /// <summary>The latest lines of the chat, and a field to write into.</summary>
    [Authored] public Lazy<UIChatDisplay?>? chatDisplay;

    /// <summary>The players whom nobody hears.</summary>
    [Authored] public Lazy<UIChatBlocksPopup?>? chatBlocksPopup;

    /// <summary>Tells the chat's keepers about a message.</summary>
    [Authored] public Lazy<UIChatReportPopup?>? chatReportPopup;

    /// <summary>Another player's profile.</summary>
    [Authored] public Lazy<UIUserDetailPopup?>? userDetailPopup;

    public void OpenChatDisplay() => UIChatDisplay.Open(new UIChatRegistry(Template(chatDisplay)));

    public void OpenChatBlocksPopup() => UIChatBlocksPopup.Open(new UIChatBlocksRegistry(Template(chatBlocksPopup)));

    public void OpenChatReportPopup(ChatMessage messageInfo) => UIChatReportPopup.Open(new UIChatReportRegistry(Template(chatReportPopup), messageInfo));

    public void OpenUserDetailPopup(UserInfo info) => UIUserDetailPopup.Open(new UIUserDetailRegistry(Template(userDetailPopup), info));

    public void OpenUserDetailPopup(ChatPlayer info) => UIUserDetailPopup.Open(new UIUserDetailRegistry(Template(userDetailPopup), info));

    /// <summary>Each ranking has a template of its own.</summary>
    public UILeaderboardPopup OpenLeaderboardPopup(AbstractLeaderboardAsset leaderboard) =>
        UILeaderboardPopup.Open(new UILeaderboardPopupRegistry(leaderboard, leaderboard.PopupTemplate!.Owner));
}
