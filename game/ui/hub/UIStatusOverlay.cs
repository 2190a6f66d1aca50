namespace Stellan.Beta;

public readonly record struct UIStatusRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The bar above all windows.</summary>
public sealed class UIStatusOverlay : AbstractUIDisplayCanvas<UIStatusOverlay, UIStatusRegistry>
{
    public override bool IsEventDisposable => false;

    public override bool IsEscapeable => false;

    /// <summary>The bar is always there and can't be closed like other screens.</summary>
    protected override bool IsActiveOnLaunch => false;

    protected override void ConstructDisplay() { }
}
