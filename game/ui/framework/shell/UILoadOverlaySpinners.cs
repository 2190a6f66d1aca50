/*
 * Start and end events only flip IsActive, whose setter calls OnActiveChanged; that sets the delay
 * which OnFrame counts down before it fades the spinner.
 */
namespace Stellan.Beta;

/// <summary>A small spinner that is shown only for work that takes longer than a second, and then for at least a second.</summary>
public abstract class AbstractLoadOverlaySpinner<TStart, TEnd> : AbstractLoadOverlayPart
    where TStart : struct
    where TEnd : struct
{
    private const float Patience = 1;

    /// <summary>
    /// Work that ends before full opacity starts the fade-out without waiting, or shows nothing if
    /// alpha is still 0. Work that starts during a fade-out turns it round at once.
    /// </summary>
    protected override void OnActiveChanged() => delay = (IsActive && CanvasAlpha > 0) || (!IsActive && CanvasAlpha < 1) ? 0 : Patience;

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<TStart>(OnStartEvent);
        this.Listen<TEnd>(OnEndEvent);
    }

    protected override void OnFrame()
    {
        if (delay > 0)
        {
            delay -= Clock.RealDelta;
            return;
        }
        float step = FadePerSecond * Clock.RealDelta;
        if (!IsActive)
        {
            if (CanvasAlpha > 0) CanvasAlpha -= step;
            // The setter clamps, so 0.05 less a step of 0.07 gives exactly 0.
            if (CanvasAlpha == 0) IsVisible = false;
        }
        else if (!IsVisible) IsVisible = true;
        else if (CanvasAlpha < 1) CanvasAlpha += step;
    }

    private bool OnStartEvent(TStart _) => IsActive = true;

    private bool OnEndEvent(TEnd _)
    {
        IsActive = false;
        return true;
    }
}
