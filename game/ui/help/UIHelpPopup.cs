namespace Stellan.Beta;

/// <summary>It may help with a trial that was lost.</summary>
public readonly record struct UIHelpRegistry(SceneObject Prefab, GameStageLevel? LostTrial = null) : IUICanvasRegistry;

/// <summary>A page that explains something. All of it stands in its template.</summary>
public sealed class UIHelpPopup : AbstractUIPopupCanvas<UIHelpPopup, UIHelpRegistry>
{
    public GameStageLevel? LostTrial => Registry.LostTrial;

    /// <summary>Ends it at once, without its closing animation.</summary>
    public void Exit() => Dispose();

    protected override void ConstructPopup() { }
}
