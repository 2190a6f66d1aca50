namespace Stellan.Beta;

/// <summary>What is seen through a window of the tower: from floor to floor the moon stands higher, and on every tenth it is seen in full.</summary>
public sealed class TowerWindow : HolderContextSetter<GameStageContext>
{
    private const int FloorsOfANight = 10;

    /// <summary>The window of most floors, and that of every tenth.</summary>
    [Authored(Required = true)] public RectShape window, balcony;

    /// <summary>The moon in the first of them.</summary>
    [Authored(Required = true)] public RectShape moon;

    /// <summary>Where it rises, and where it stands below a balcony.</summary>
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
