namespace Stellan.Beta;

/// <summary>Switches between past and future events.</summary>
public sealed class UIWorldWindowEventNavigator : Component
{
    private const int FirstEvent = 10000;
    private const int LastEvent = 10700;
    private const int Step = 100;

    /// <summary>Buttons to the previous and the next event. They are hidden if there is none.</summary>
    [Authored(Required = true)] public RectShape prev, next;

    private static ProjectManager.DimensionModule Module => ProjectManager.I.Dimension;

    public void ToPrevEvent() => Move(-Step);

    public void ToNextEvent() => Move(Step);

    protected override void OnEnable() => Refresh();

    private void Move(int by)
    {
        Module.SetDimensionOverride(Math.Clamp(Module.ActiveEventIndex + by, FirstEvent, LastEvent));
        Refresh();
    }

    private void Refresh()
    {
        prev.Owner.ActiveSelf = Module.ActiveEventIndex > FirstEvent;
        next.Owner.ActiveSelf = Module.ActiveEventIndex < LastEvent;
    }
}
