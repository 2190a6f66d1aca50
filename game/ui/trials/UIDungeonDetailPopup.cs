namespace Stellan.Beta;

public readonly record struct UIDungeonDetailRegistry(SceneObject Prefab, GameStage GameStage) : IUICanvasRegistry;

/// <summary>Shows a stage of the map that no lane plays. From here, the player chooses a lane to go there.</summary>
public sealed class UIDungeonDetailPopup : AbstractUIPopupCanvas<UIDungeonDetailPopup, UIDungeonDetailRegistry>
{
    /// <summary>Provides the stage to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    private int _level;

    /// <summary>The open popup, or null if there is none.</summary>
    public static UIDungeonDetailPopup? I => World.Find<UIDungeonDetailPopup>();

    protected override void ConstructPopup() => launchAction += Show;

    /// <summary>A lane may go there while the popup is open, and win level after level.</summary>
    protected override void OnFrame()
    {
        if (IsActive && Registry.GameStage.LevelIndex != _level) Show();
    }

    private void Show()
    {
        _level = Registry.GameStage.LevelIndex;
        contextHolder.SetContext(Registry.GameStage);
    }
}
