namespace Stellan.Beta;

// Chat, rankings and profiles.
public sealed partial class UISettings
{
    public void OpenChatDisplay() => ShowUnderConstruction();

    public void OpenUserDetailPopup(UserInfo info) => ShowUnderConstruction();

    public void OpenLeaderboardPopup(AbstractLeaderboardAsset leaderboard) => ShowUnderConstruction();
}
