namespace Stellan.Beta;

/// <summary>
/// Shows the view from a floor of the tower. The moon rises from floor to floor, and every tenth floor has a balcony with a full view of
/// it.
/// </summary>
public sealed class TowerWindow : HolderContextSetter<GameStageContext>
{
    private const int FloorsOfANight = 10;

    /// <summary>The window of most floors, and the balcony of every tenth one.</summary>
    [Authored(Required = true)] public RectShape window, balcony;

    /// <summary>The moon in the window.</summary>
    [Authored(Required = true)] public RectShape moon;

    /// <summary>Position of the moon on the lowest floor of a night, and on the floor below a balcony.</summary>
    [Authored] public Vector2 low, high;

    protected override bool Set(GameStageContext context)
    {
        int floor = context.TargetStageLevel!.StageLevel % FloorsOfANight;
        balcony.Owner.ActiveSelf = floor == FloorsOfANight - 1;
        window.Owner.ActiveSelf = !balcony.Owner.ActiveSelf;
        moon.Offset = Vector2.Lerp(low, high, floor / (FloorsOfANight - 2f));
        return true;
    }

    protected override void Clear() { }
}
