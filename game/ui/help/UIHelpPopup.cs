namespace Stellan.Beta;

public readonly record struct UIHelpRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>A page that explains something. All of it stands in its template.</summary>
public sealed class UIHelpPopup : AbstractUIPopupCanvas<UIHelpPopup, UIHelpRegistry>
{
    /// <summary>Ends it at once, without its closing animation.</summary>
    public void Exit() => Dispose();

    protected override void ConstructPopup() { }
}
