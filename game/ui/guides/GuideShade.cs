namespace Stellan.Beta;

/// <summary>
/// Keeps the screen dark between a conversation and the guide's hand, because it would otherwise flash in between. Lifts the shade if
/// nothing follows, or if something new is shown.
/// </summary>
public sealed class GuideShade : Component
{
    private const float SecondsHeld = 0.3f, SecondsToLift = 0.2f;

    private static readonly List<CanvasGroup> Sources = [];

    /// <summary>Darkens the screen as much as the screens for which it stands in.</summary>
    [Authored(Required = true)] public CanvasGroup shade;

    private float _dimming, _held;

    static GuideShade() => World.Resetting += Sources.Clear;

    /// <summary>Whether a screen darkens all others.</summary>
    public static bool IsDark => Sources.Count > 0;

    /// <summary>Registers a screen that darkens all others from now on.</summary>
    public static void Add(CanvasGroup screen)
    {
        if (!Sources.Contains(screen)) Sources.Add(screen);
    }

    public static void Remove(CanvasGroup screen) => Sources.Remove(screen);

    protected override void OnLateFrame()
    {
        float shown = 0;
        foreach (var screen in Sources) shown = Math.Max(shown, screen.Alpha * screen.Get<Canvas>()!.Opacity);
        if (shown >= _dimming) (_dimming, _held) = (shown, 0);
        else if ((_held += Clock.RealDelta) > SecondsHeld || Floor.IsTakenBy(Turn.NewPage)) _dimming = Math.Max(shown, _dimming - Clock.RealDelta / SecondsToLift);
        // The two shades together have to be as dark as the one for which they stand.
        float alpha = (_dimming - shown) / (1 - Palette.Find("Shade").A * shown);
        shade.Owner.ActiveSelf = alpha > 0;
        shade.Alpha = alpha;
    }
}
