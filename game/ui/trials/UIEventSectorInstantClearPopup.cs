namespace Stellan.Beta;

public readonly record struct UIEventSectorInstantClearRegistry(SceneObject Prefab, GameStage gameStage, int level) : IUICanvasRegistry;

/// <summary>Clears levels of an event's stage again.</summary>
public sealed class UIEventSectorInstantClearPopup : LevelClearPopup<UIEventSectorInstantClearPopup, UIEventSectorInstantClearRegistry>
{
    /// <summary>Shows the number of clears and its limit.</summary>
    [Authored(Required = true)] public Label valueText;

    /// <summary>Objects that are shown only at normal and only at special levels.</summary>
    [Authored] public RectShape[] normalObjects = [], specialObjects = [];

    protected override GameStage gameStage => Registry.gameStage;

    protected override void ConstructPopup()
    {
        base.ConstructPopup();
        launchAction += () => Launch(Registry.level);
    }

    protected override void ShowLevel() => LevelButtons.ShowKind(normalObjects, specialObjects, levelIndex);

    protected override bool ShowValue()
    {
        valueText.Text = $"{value} / {FeeAmount}";
        return FeeAmount >= value;
    }
}
