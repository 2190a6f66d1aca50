namespace Stellan.Beta;

public readonly record struct UIAccountRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Who the player is, and the ways to what belongs to that.</summary>
public sealed class UIAccountPopup : AbstractUIPopupCanvas<UIAccountPopup, UIAccountRegistry>
{
    /// <summary>The page lies below popups, so that this one closes.</summary>
    public void OpenBattlepassDisplay()
    {
        if (!IsActive) return;
        IsActive = false;
        SettingHub.I.UI.OpenBattlepassDisplay(BattlepassType.AccountLevel);
    }

    public void OpenLeaderboard(AbstractLeaderboardAsset leaderboard) => SettingHub.I.UI.OpenLeaderboardPopup(leaderboard);

    protected override void ConstructPopup() { }
}
