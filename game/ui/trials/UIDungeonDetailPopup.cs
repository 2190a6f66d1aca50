namespace Stellan.Beta;

public readonly record struct UIDungeonDetailRegistry(SceneObject Prefab, GameStage GameStage) : IUICanvasRegistry;

/// <summary>A stage of the map where nobody fights yet. From here the player chooses the lane that goes there.</summary>
public sealed class UIDungeonDetailPopup : AbstractUIPopupCanvas<UIDungeonDetailPopup, UIDungeonDetailRegistry>
{
    /// <summary>Shows the stage to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    private int _level;

    /// <summary>The open one.</summary>
    public static UIDungeonDetailPopup? I => World.Find<UIDungeonDetailPopup>();

    protected override void ConstructPopup() => launchAction += Show;

    /// <summary>A lane may have come by then, and win level after level.</summary>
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
