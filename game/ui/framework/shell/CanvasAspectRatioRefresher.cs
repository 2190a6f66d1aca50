namespace Stellan.UI;

/// <summary>Fits a canvas that is no screen of the game to the window, as screens do themselves.</summary>
public sealed class CanvasAspectRatioRefresher : Component
{
    /// <summary>0 fits the width, 1 the height: on narrow windows.</summary>
    [Authored] public float matchWidthOrHeightOnDefault;

    /// <summary>0 fits the width, 1 the height: on all others.</summary>
    [Authored] public float matchWidthOrHeightOnFault = 1;

    private float _refreshCooldown;
    private Vector2 _resolution;

    protected override void OnStart() => Refresh();

    protected override void OnFrame()
    {
        _refreshCooldown += Clock.RealDelta;
        if (_refreshCooldown < 1) return;
        _refreshCooldown -= 1;
        if (Vector2.DistanceSquared(Application.ScreenSize, _resolution) < 0.01f) return;
        _resolution = Application.ScreenSize;
        Refresh();
    }

    private void Refresh()
    {
        if (Owner.GetBelow<Canvas>()?.Owner.GetBelow<CanvasScaler>() is { } scaler)
            scaler.Match = AbstractUICanvas.IsScreenNarrow ? matchWidthOrHeightOnDefault : matchWidthOrHeightOnFault;
    }
}
