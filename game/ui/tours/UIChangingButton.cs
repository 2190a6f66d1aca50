namespace Stellan.Beta;

/// <summary>
/// Handles several buttons in the same place, of which another one can appear at any moment. A new button ignores clicks for a moment, and
/// is pale if the pointer is over it, because the player was about to click the former one.
/// </summary>
public sealed class UIChangingButton : Component
{
    private const float Pale = 0.45f;

    /// <summary>The buttons, of which at most one is visible.</summary>
    [Authored(Required = true)] public CanvasGroup[] buttons = [];

    protected override void OnLateFrame()
    {
        if (Array.Find(buttons, static b => b.Owner.IsActive) is not { } shown) return;
        shown.Alpha = Meaning.Set(Owner, shown) && Sight.PixelsOf(shown.Owner).Contains(Pointer.Pixel) ? Pale : 1;
    }
}
