namespace Stellan.Beta;

public readonly record struct UIStoreRegistry(SceneObject Prefab) : IUICanvasRegistry;

public class UIStoreWindow : AbstractUIWindowCanvas<UIStoreWindow, UIStoreRegistry>
{
    protected override void ConstructWindow() { }
}
