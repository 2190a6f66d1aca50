namespace Stellan.Beta;

/// <summary>
/// Holds the dimming between the story's talk and the hand that points: without it the screen would flash from one to the
/// next. Where nothing follows or something new is seen, it lifts.
/// </summary>
public sealed class GuideShade : Component
{
    private const float SecondsHeld = 0.3f, SecondsToLift = 0.2f;

    private static readonly List<CanvasGroup> Sources = [];

    /// <summary>Darkens as much as the screens that it stands in for.</summary>
    [Authored(Required = true)] public CanvasGroup shade;

    private float _dimming, _held;

    static GuideShade() => World.Resetting += Sources.Clear;

    /// <summary>Some screen dims all others.</summary>
    public static bool IsDark => Sources.Count > 0;

    /// <summary>This screen dims all others from now on.</summary>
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
        // Two sheets over each other are as dark as the one that they stand for.
        float alpha = (_dimming - shown) / (1 - Palette.Find("Shade").A * shown);
        shade.Owner.ActiveSelf = alpha > 0;
        shade.Alpha = alpha;
    }
}
