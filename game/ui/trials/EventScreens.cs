namespace Stellan.Beta;

// Screens of event worlds that are still empty. Each gets a file of its own with its feature.
public readonly record struct UIEventStoreRegistry(SceneObject Prefab, string description) : IUICanvasRegistry;
public readonly record struct UIEventPackageRegistry(SceneObject Prefab) : IUICanvasRegistry;

public sealed class UIEventStorePopup : AbstractUIPopupCanvas<UIEventStorePopup, UIEventStoreRegistry>
{
    protected override void ConstructPopup() { }
}

public sealed class UIEventPackagePopup : AbstractUIPopupCanvas<UIEventPackagePopup, UIEventPackageRegistry>
{
    protected override void ConstructPopup() { }
}
