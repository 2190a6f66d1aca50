namespace Stellan.Beta;

public readonly record struct UIArenaLeaderboardRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Lets the player choose one of the arena's rankings.</summary>
public sealed class UIArenaLeaderboardPopup : AbstractUIPopupCanvas<UIArenaLeaderboardPopup, UIArenaLeaderboardRegistry>
{
    /// <summary>Template of the popup with the player's season.</summary>
    [Authored(Required = true)] public Lazy<UIArenaLeaderboardDetailPopup?> detailPopup;

    public void OpenSeason() => SettingHub.I.arena.seasonLeaderboard.OpenPopup();

    public void OpenAllTime() => SettingHub.I.arena.allTimeLeaderboard.OpenPopup();

    public void OpenDetail() => UIArenaLeaderboardDetailPopup.Open(new UIArenaLeaderboardDetailRegistry(detailPopup.Value!.Owner));

    protected override void ConstructPopup() { }
}

public readonly record struct UIArenaLeaderboardDetailRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Shows the player's season in figures.</summary>
public sealed class UIArenaLeaderboardDetailPopup : AbstractUIPopupCanvas<UIArenaLeaderboardDetailPopup, UIArenaLeaderboardDetailRegistry>
{
    protected override void ConstructPopup() { }
}
