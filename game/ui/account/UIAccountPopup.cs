namespace Stellan.Beta;

public readonly record struct UIAccountRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Who the player is, and the ways to what belongs to that.</summary>
public sealed class UIAccountPopup : AbstractUIPopupCanvas<UIAccountPopup, UIAccountRegistry>
{
    /// <summary>The page lies below popups: this one closes, and the settings from which it may have been opened.</summary>
    public void OpenBattlepassDisplay()
    {
        if (!IsActive) return;
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Popup));
        SettingHub.I.UI.OpenBattlepassDisplay(BattlepassType.AccountLevel);
    }

    public void OpenLeaderboard(AbstractLeaderboardAsset leaderboard) => SettingHub.I.UI.OpenLeaderboardPopup(leaderboard);

    protected override void ConstructPopup() { }
}
