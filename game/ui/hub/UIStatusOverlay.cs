namespace Stellan.Beta;

public readonly record struct UIStatusRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The bar above all windows.</summary>
public sealed class UIStatusOverlay : AbstractUIDisplayCanvas<UIStatusOverlay, UIStatusRegistry>
{
    public override bool IsEventDisposable => false;

    public override bool IsEscapeable => false;

    /// <summary>It always stands there, and is no screen that one could close.</summary>
    protected override bool IsActiveOnLaunch => false;

    protected override void ConstructDisplay() { }
}
