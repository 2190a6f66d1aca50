namespace Stellan.Beta;

public readonly record struct UIStampRegistry(SceneObject Prefab, StampAsset asset) : IUICanvasRegistry;

/// <summary>One card that is stamped once a day.</summary>
public sealed class UIStampPopup : AbstractUIPopupCanvas<UIStampPopup, UIStampRegistry>
{
    /// <summary>Gets the card.</summary>
    [Authored(Required = true)] public StampContextHolder contextHolder;

    protected override void ConstructPopup() => activateAction += () =>
    {
        contextHolder.stamp = Registry.asset;
        contextHolder.SetContext();
    };
}
