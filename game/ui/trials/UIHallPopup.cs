namespace Stellan.Beta;

public readonly record struct UIHallRegistry(SceneObject Prefab) : IUICanvasRegistry;

public readonly record struct UIHallDetailRegistry(SceneObject Prefab, GameStage GameStage) : IUICanvasRegistry;

/// <summary>Several halls to choose from.</summary>
public sealed class UIHallPopup : AbstractUIPopupCanvas<UIHallPopup, UIHallRegistry>
{
    /// <summary>Opens over the list for the hall that was chosen.</summary>
    [Authored] public UIHallDetailPopup? detail;

    public void OpenDetail(GameStageContextHolder holder)
    {
        if (IsActive && detail != null && holder.GameStage is { } stage) UIHallDetailPopup.Open(new UIHallDetailRegistry(detail.Owner, stage));
    }

    protected override void ConstructPopup() { }
}

/// <summary>One of the halls.</summary>
public sealed class UIHallDetailPopup : AbstractUIPopupCanvas<UIHallDetailPopup, UIHallDetailRegistry>
{
    /// <summary>Shows the hall to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    protected override void ConstructPopup() => launchAction += () =>
    {
        contextHolder.SetContext(Registry.GameStage);
    };
}
