namespace Stellan.Beta;

public readonly record struct UIAccountRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Shows the player's profile and leads to everything that belongs to it.</summary>
public sealed class UIAccountPopup : AbstractUIPopupCanvas<UIAccountPopup, UIAccountRegistry>
{
    /// <summary>
    /// Opens the account's milestones. Their page lies below popups and most displays, so all of them are closed: this popup, and the page
    /// above which it was opened.
    /// </summary>
    public void OpenBattlepassDisplay()
    {
        if (IsActive && ProjectManager.I.UI.Uncover()) SettingHub.I.UI.OpenBattlepassDisplay(BattlepassType.AccountLevel);
    }

    public void OpenLeaderboard(AbstractLeaderboardAsset leaderboard) => SettingHub.I.UI.OpenLeaderboardPopup(leaderboard);

    protected override void ConstructPopup() { }
}
