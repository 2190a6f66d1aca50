namespace Stellan.Beta;

/// <summary>
/// The parameters of the page. After a defeat, they name the lost trial, and say whether it was lost by little, and whether only time was
/// missing.
/// </summary>
public readonly record struct UIHelpRegistry(SceneObject Prefab, GameStageLevel? LostTrial = null, bool WasClose = false, bool WasLate = false) : IUICanvasRegistry;

/// <summary>A page that explains something. Its template contains the whole content.</summary>
public sealed class UIHelpPopup : AbstractUIPopupCanvas<UIHelpPopup, UIHelpRegistry>
{
    public GameStageLevel? LostTrial => Registry.LostTrial;

    public bool WasClose => Registry.WasClose;

    public bool WasLate => Registry.WasLate;

    /// <summary>Closes the page at once, without its closing animation.</summary>
    public void Exit() => Dispose();

    protected override void ConstructPopup() { }
}
