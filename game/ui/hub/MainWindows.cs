namespace Stellan.Beta;

// Windows of the menu that are still empty. Each gets a file of its own with its feature.
public readonly record struct UIKingdomRegistry(SceneObject Prefab) : IUICanvasRegistry;
public readonly record struct UIStoreRegistry(SceneObject Prefab) : IUICanvasRegistry;

public class UIKingdomWindow : AbstractUIWindowCanvas<UIKingdomWindow, UIKingdomRegistry>
{
    protected override void ConstructWindow() { }
}

public class UIStoreWindow : AbstractUIWindowCanvas<UIStoreWindow, UIStoreRegistry>
{
    protected override void ConstructWindow() { }
}
