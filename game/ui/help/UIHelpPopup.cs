namespace Stellan.Beta;

/// <summary>It may help with a trial that was lost, and knows whether that was close, and whether only time was missing.</summary>
public readonly record struct UIHelpRegistry(SceneObject Prefab, GameStageLevel? LostTrial = null, bool WasClose = false, bool WasLate = false) : IUICanvasRegistry;

/// <summary>A page that explains something. All of it stands in its template.</summary>
public sealed class UIHelpPopup : AbstractUIPopupCanvas<UIHelpPopup, UIHelpRegistry>
{
    public GameStageLevel? LostTrial => Registry.LostTrial;

    public bool WasClose => Registry.WasClose;

    public bool WasLate => Registry.WasLate;

    /// <summary>Ends it at once, without its closing animation.</summary>
    public void Exit() => Dispose();

    protected override void ConstructPopup() { }
}
