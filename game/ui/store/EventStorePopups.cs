namespace Stellan.Beta;

public readonly record struct UIEventStoreRegistry(SceneObject Prefab, string description) : IUICanvasRegistry;
public readonly record struct UIEventPackageRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Shows an event's stalls.</summary>
public sealed class UIEventStorePopup : AbstractUIPopupCanvas<UIEventStorePopup, UIEventStoreRegistry>
{
    /// <summary>Shows how long the stalls are open. Hidden for stalls that stay.</summary>
    [Authored(Required = true)] public UntilChip descriptionText;

    protected override void ConstructPopup() => launchAction += () => descriptionText.Show(Registry.description);
}

/// <summary>Shows an event's packs.</summary>
public sealed class UIEventPackagePopup : AbstractUIPopupCanvas<UIEventPackagePopup, UIEventPackageRegistry>
{
    protected override void ConstructPopup() { }
}
