namespace Stellan.UI;

/// <summary>Fits a canvas to the window if it doesn't belong to a screen. Screens do this themselves.</summary>
public sealed class CanvasAspectRatioRefresher : Component
{
    /// <summary>How the canvas fits narrow windows: 0 to their width, 1 to their height.</summary>
    [Authored] public float matchWidthOrHeightOnDefault;

    /// <summary>How the canvas fits all other windows: 0 to their width, 1 to their height.</summary>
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
