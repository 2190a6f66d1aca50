namespace Stellan.Beta;

public readonly record struct UIArenaLeaderboardRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The arena's rankings to choose from.</summary>
public sealed class UIArenaLeaderboardPopup : AbstractUIPopupCanvas<UIArenaLeaderboardPopup, UIArenaLeaderboardRegistry>
{
    /// <summary>Shows the player's season.</summary>
    [Authored(Required = true)] public Lazy<UIArenaLeaderboardDetailPopup?> detailPopup;

    public void OpenSeason() => SettingHub.I.arena.seasonLeaderboard.OpenPopup();

    public void OpenAllTime() => SettingHub.I.arena.allTimeLeaderboard.OpenPopup();

    public void OpenDetail() => UIArenaLeaderboardDetailPopup.Open(new UIArenaLeaderboardDetailRegistry(detailPopup.Value!.Owner));

    protected override void ConstructPopup() { }
}

public readonly record struct UIArenaLeaderboardDetailRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The player's season in figures.</summary>
public sealed class UIArenaLeaderboardDetailPopup : AbstractUIPopupCanvas<UIArenaLeaderboardDetailPopup, UIArenaLeaderboardDetailRegistry>
{
    protected override void ConstructPopup() { }
}
