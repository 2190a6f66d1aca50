namespace Stellan.Beta;

public readonly record struct UIStampRegistry(SceneObject Prefab, StampAsset asset) : IUICanvasRegistry;

/// <summary>One card that is stamped once a day. Each has a template of its own.</summary>
public sealed class UIStampPopup : AbstractUIPopupCanvas<UIStampPopup, UIStampRegistry>
{
    protected override void ConstructPopup() { }
}
