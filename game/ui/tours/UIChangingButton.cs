namespace Stellan.Beta;

/// <summary>
/// Handles several buttons in the same place, of which another one can appear at any moment. A new button ignores clicks for a moment, and
/// is pale if the pointer is over it, because the player was about to click the former one.
/// </summary>
public sealed class UIChangingButton : Component
{
    /// <summary>
    /// Time, in real seconds, in which a click on a changed button is ignored, because the player had read the former one.
    /// </summary>
    public const double SecondsToRead = 1;

    private const float Pale = 0.45f;

    /// <summary>The buttons, of which at most one is visible.</summary>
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
