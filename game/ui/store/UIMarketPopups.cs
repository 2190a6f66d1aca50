/*
 * Defines three shelf popups that add no behaviour of their own and differ only in type and in the
 * prefab their registry carries, which UISettings fills in when it opens one.
 */
namespace Stellan.Beta;

public readonly record struct UILoftRegistry(SceneObject Prefab) : IUICanvasRegistry;
public readonly record struct UIOreRegistry(SceneObject Prefab) : IUICanvasRegistry;
public readonly record struct UIPubRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Shows the loft's shelf.</summary>
public sealed class UILoftPopup : AbstractUIPopupCanvas<UILoftPopup, UILoftRegistry>
{
    /// <summary>
    /// Hooks nothing to launchAction, so what the shelf shows has to come from the prefab's
    /// components or the base class.
    /// </summary>
    protected override void ConstructPopup() { }
}

/// <summary>Shows the ore trader's shelf.</summary>
public sealed class UIOrePopup : AbstractUIPopupCanvas<UIOrePopup, UIOreRegistry>
{
    protected override void ConstructPopup() { }
}

/// <summary>Shows the pub's shelf.</summary>
public sealed class UIPubPopup : AbstractUIPopupCanvas<UIPubPopup, UIPubRegistry>
{
    protected override void ConstructPopup() { }
}
