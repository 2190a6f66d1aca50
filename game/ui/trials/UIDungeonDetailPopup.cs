namespace Stellan.Beta;

public readonly record struct UIDungeonDetailRegistry(SceneObject Prefab, GameStage GameStage) : IUICanvasRegistry;

/// <summary>A stage of the map where nobody fights yet. From here the player chooses the lane that goes there.</summary>
public sealed class UIDungeonDetailPopup : AbstractUIPopupCanvas<UIDungeonDetailPopup, UIDungeonDetailRegistry>
{
    /// <summary>Shows the stage to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    /// <summary>The open one.</summary>
    public static UIDungeonDetailPopup? I => World.Find<UIDungeonDetailPopup>();

    protected override void ConstructPopup() => launchAction += () =>
    {
        contextHolder.SetContext(Registry.GameStage);
    };
}
