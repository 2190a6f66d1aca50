namespace Stellan.Beta;

/// <summary>Several buttons share a place, and which of them is there changes by itself. A new one rests for a moment, pale below the pointer: whoever was about to click had read the other.</summary>
public sealed class UIChangingButton : Component
{
    /// <summary>Time, in real seconds, in which a click on a changed button is ignored, because the player had read the former one.</summary>
    public const double SecondsToRead = 1;

    private const float Pale = 0.45f;

    /// <summary>One of them is there at a time, or none.</summary>
    [Authored(Required = true)] public CanvasGroup[] buttons = [];

    private CanvasGroup? _shown;
    private double _restsUntil;

    protected override void OnLateFrame()
    {
        if (Array.Find(buttons, static b => b.Owner.IsActive) is not { } shown) return;
        if (_shown != null && shown != _shown)
        {
            Pointer.Rest(shown.Owner, SecondsToRead);
            _restsUntil = Clock.RealSeconds + SecondsToRead;
        }
        _shown = shown;
        shown.Alpha = Clock.RealSeconds < _restsUntil && Sight.PixelsOf(shown.Owner).Contains(Pointer.Pixel) ? Pale : 1;
    }
}
