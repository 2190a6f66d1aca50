namespace Stellan.Beta;

/// <summary>
/// The blocking layer. It blocks input at once. Shade, icon and message appear after the request's delay, and never in the first moment, so
/// that short waits don't flicker.
/// </summary>
public sealed class UILoadOverlayLoader : AbstractLoadOverlayPart
{
    private const float LeastDelay = 0.35f;

    /// <summary>Darkens what lies below.</summary>
    [Authored(Required = true)]
    public CanvasGroup shade;

    /// <summary>The sign that turns while the player waits.</summary>
    [Authored(Required = true)]
    public Image icon;

    /// <summary>Says what the player is waiting for.</summary>
    [Authored(Required = true)]
    public Label message;

    private Colour _color;
    private float _contentAlpha;

    public float ContentAlpha
    {
        get => _contentAlpha;
        private set
        {
            if (_contentAlpha == value) return;
            _contentAlpha = Math.Clamp(value, 0, 1);
            ShowContent();
        }
    }

    public bool IsFullyVisible => CanvasAlpha == 1 && ContentAlpha == 1;

    protected override void OnCreate() => _color = icon.Colour;

    protected override void OnEnable()
    {
        base.OnEnable();
        _contentAlpha = 0;
        ShowContent();
        this.Listen<UILoadActivateRequest>(OnActivate);
        this.Listen<UILoadDeactivateRequest>(OnDeactivate);
    }

    protected override void OnFrame()
    {
        float step = FadePerSecond * Clock.RealDelta;
        if (IsActive)
        {
            IsVisible = true;
            if (CanvasAlpha < 1) CanvasAlpha += step;
            if (delay > 0) delay -= Clock.RealDelta;
            else if (ContentAlpha < 1) ContentAlpha += step;
            return;
        }
        if (delay > 0)
        {
            delay -= Clock.RealDelta;
            return;
        }
        if (CanvasAlpha > 0) CanvasAlpha -= step;
        if (CanvasAlpha == 0) IsVisible = false;
        if (ContentAlpha > 0) ContentAlpha -= step;
    }

    private bool OnActivate(UILoadActivateRequest request)
    {
        message.Text = request.message;
        delay = Math.Max(request.delay, LeastDelay);
        IsActive = true;
        return true;
    }

    private bool OnDeactivate(UILoadDeactivateRequest request)
    {
        delay = request.delay;
        IsActive = false;
        return true;
    }

    private void ShowContent()
    {
        icon.Colour = _color.WithAlpha(_contentAlpha);
        message.Colour = icon.Colour;
        shade.Alpha = _contentAlpha;
    }
}
