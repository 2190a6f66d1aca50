namespace Stellan.Beta;

/// <summary>A small spinner that shows only for work of more than a second, and then at least a second long.</summary>
public abstract class AbstractLoadOverlaySpinner<TStart, TEnd> : AbstractLoadOverlayPart
    where TStart : struct
    where TEnd : struct
{
    private const float Patience = 1;

    protected override void OnActiveChanged() => delay = (IsActive && CanvasAlpha > 0) || (!IsActive && CanvasAlpha < 1) ? 0 : Patience;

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
            if (CanvasAlpha == 0) IsVisible = false;
        }
        else if (!IsVisible) IsVisible = true;
        else if (CanvasAlpha < 1) CanvasAlpha += step;
    }

    protected override void Listen()
    {
        PingSystem.Listen<TStart>(this, OnStartEvent);
        PingSystem.Listen<TEnd>(this, OnEndEvent);
    }

    protected override void Unlisten()
    {
        PingSystem.Unlisten<TStart>(this, OnStartEvent);
        PingSystem.Unlisten<TEnd>(this, OnEndEvent);
    }

    private bool OnStartEvent(TStart _) => IsActive = true;

    private bool OnEndEvent(TEnd _)
    {
        IsActive = false;
        return true;
    }
}
