namespace Stellan.Beta;

public readonly record struct UIKingdomRegistry(SceneObject Prefab) : IUICanvasRegistry;

public class UIKingdomWindow : AbstractUIWindowCanvas<UIKingdomWindow, UIKingdomRegistry>
{
    protected override void ConstructWindow() { }
}
