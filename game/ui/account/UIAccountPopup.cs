namespace Stellan.Beta;

public readonly record struct UIAccountRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Who the player is, and the ways to what belongs to that.</summary>
public sealed class UIAccountPopup : AbstractUIPopupCanvas<UIAccountPopup, UIAccountRegistry>
{
    public void OpenBattlepassDisplay() => SettingHub.I.UI.OpenBattlepassDisplay(BattlepassType.AccountLevel);

    public void OpenLeaderboard(AbstractLeaderboardAsset leaderboard) => SettingHub.I.UI.OpenLeaderboardPopup(leaderboard);

    protected override void ConstructPopup() { }
}
