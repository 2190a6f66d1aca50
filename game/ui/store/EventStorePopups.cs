namespace Stellan.Beta;

public readonly record struct UIEventStoreRegistry(SceneObject Prefab, string description) : IUICanvasRegistry;
public readonly record struct UIEventPackageRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>An event's stalls.</summary>
public sealed class UIEventStorePopup : AbstractUIPopupCanvas<UIEventStorePopup, UIEventStoreRegistry>
{
    /// <summary>What the event has to say about them.</summary>
    [Authored(Required = true)] public Label? descriptionText;

    protected override void ConstructPopup() => launchAction += () => descriptionText!.Text = Registry.description;
}

/// <summary>An event's packs.</summary>
public sealed class UIEventPackagePopup : AbstractUIPopupCanvas<UIEventPackagePopup, UIEventPackageRegistry>
{
    protected override void ConstructPopup() { }
}
