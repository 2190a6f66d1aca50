namespace Stellan.Beta;

public readonly record struct UILoadRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>
/// The waiting layer: a blocking loader, and two small spinners for saves and uploads. It is in the scene from start-up on.
/// </summary>
public sealed class UILoadOverlay : AbstractUIDisplayCanvas<UILoadOverlay, UILoadRegistry>
{
    /// <summary>The spinner of automatic saves.</summary>
    [Authored]
    public UILoadOverlayFlusher? flusher;

    /// <summary>The blocking layer.</summary>
    [Authored(Required = true)]
    public UILoadOverlayLoader loader;

    /// <summary>Whether input is blocked.</summary>
    public new bool IsActive => loader.IsActive;

    public bool IsVisible => loader.IsVisible;

    /// <summary>Whether the layer and its message have their full opacity.</summary>
    public bool IsFullyVisible => loader.IsFullyVisible;

    public override bool IsEventDisposable => false;

    public override bool IsEscapeable => false;

    /// <summary>The overlay is always there and can't be closed like other screens.</summary>
    protected override bool IsActiveOnLaunch => false;

    protected override void ConstructDisplay() => RegisterAsOnly();
}

/// <summary>
/// Base of the layer's parts: a canvas group that blocks input while the part is active, and a spinner that turns while it is visible.
/// </summary>
public abstract class AbstractLoadOverlayPart : Component, IPingReceiver
{
    protected const float FadePerSecond = 4;

    /// <summary>Fades the whole part, and blocks input while it is active.</summary>
    [Authored(Required = true)]
    public CanvasGroup canvasGroup;

    /// <summary>Turns while the part is visible.</summary>
    [Authored]
    public RotateAroundAxis? rotator;

    protected float delay;

    private bool _isActive;
    private bool _isVisible;
    private float _canvasAlpha;

    public bool IsActive
    {
        get => _isActive;
        protected set
        {
            if (_isActive == value) return;
            _isActive = value;
            Block(value);
            OnActiveChanged();
        }
    }

    public bool IsVisible
    {
        get => _isVisible;
        protected set
        {
            if (_isVisible == value) return;
            _isVisible = value;
            if (rotator != null) rotator.Enabled = value;
        }
    }

    public float CanvasAlpha
    {
        get => _canvasAlpha;
        protected set
        {
            if (_canvasAlpha == value) return;
            _canvasAlpha = Math.Clamp(value, 0, 1);
            canvasGroup.Alpha = _canvasAlpha;
        }
    }

    protected override void OnEnable()
    {
        (_isActive, _isVisible, _canvasAlpha, delay) = (false, false, 0, 0);
        Block(false);
        if (rotator != null) rotator.Enabled = false;
        canvasGroup.Alpha = 0;
    }

    protected virtual void OnActiveChanged() { }

    private void Block(bool isBlocking) => (canvasGroup.IsInteractable, canvasGroup.BlocksInput) = (isBlocking, isBlocking);
}
