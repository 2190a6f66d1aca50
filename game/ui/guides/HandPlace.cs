using System.Numerics;

namespace Stellan.Beta;

/// <summary>Where the hand lies: its fingertip on the target, and all else there where it hides least of what is read.</summary>
/// <param name="Tip">The fingertip.</param>
/// <param name="Way">From there to the hand's other end: to the left or right, and down or up.</param>
/// <param name="Size">1 is as large as it is drawn.</param>
/// <param name="Cost">What it hides, as <see cref="PageCover"/> counts that.</param>
internal readonly record struct HandPlace(Vector2 Tip, Vector2 Way, float Size, int Cost)
{
    /// <summary>The fingertip lies so far inside the target at least.</summary>
    private const float Depth = 20;

    /// <summary>Whoever may do something else first is shown a smaller hand, and so is everybody where there is little room.</summary>
    private const float SmallSize = 0.7f;

    /// <summary>From one place to the next that is tried, along the target's edge.</summary>
    private const float Step = 30;

    /// <summary>What a place costs beside what is hidden there: for each step from a corner, for another side than the screen's middle, for a smaller hand, for a fingertip further in.</summary>
    private const int StepCost = 2, TurnCost = 5, SmallCost = 15, DeepCost = 10;

    /// <summary>What the target itself shows is why it is pointed at.</summary>
    private const int TargetWorth = 10;

    /// <summary>Parts of the target's height by which the fingertip may reach further in: a hand beside a button may be taken for the neighbour's.</summary>
    private static readonly float[] Depths = [0, 0.35f, 0.6f];

    /// <summary>What there is between the fingertip and the sleeve, for a hand that comes from the upper right.</summary>
    private static readonly (Vector2 Middle, float Radius)[] Shape = [(new(7, 13), 20), (new(24, 44), 22), (new(45, 86), 62), (new(65, 122), 62), (new(90, 168), 68), (new(104, 196), 68)];

    /// <param name="cover">What is to be read there.</param>
    /// <param name="target">What it points at.</param>
    /// <param name="isQuiet">The player may do something else first.</param>
    public static HandPlace Find(PageCover cover, in Rect target, bool isQuiet)
    {
        var inwards = new Vector2(target.Centre.X > 0 ? -1 : 1, target.Centre.Y > 0 ? -1 : 1);
        var (best, least) = (new HandPlace(target.Centre, inwards, SmallSize, 0), int.MaxValue);
        Span<(Vector2, float)> discs = stackalloc (Vector2, float)[Shape.Length];
        foreach (float size in isQuiet ? (ReadOnlySpan<float>)[SmallSize] : [1, SmallSize])
        {
            for (int turn = 0; turn < 4; turn++)
            {
                var way = inwards * new Vector2((turn & 1) == 0 ? 1 : -1, (turn & 2) == 0 ? 1 : -1);
                for (int depth = 0; depth < Depths.Length; depth++)
                {
                    var inset = Vector2.Min(target.Size / 2, new Vector2(Depth, Math.Max(Depth, target.Height * Depths[depth])));
                    var corner = target.Centre + way * (target.Size / 2 - inset);
                    int cost = turn * TurnCost + depth * DeepCost + (size < 1 && !isQuiet ? SmallCost : 0);
                    for (float along = 0; along <= target.Width - 2 * inset.X; along += Step) Try(corner - way * new Vector2(along, 0), way, size, cost + (int)(along / Step) * StepCost, discs, target);
                    if (depth > 0) continue;
                    for (float along = Step; along <= target.Height - 2 * inset.Y; along += Step) Try(corner - way * new Vector2(0, along), way, size, cost + (int)(along / Step) * StepCost, discs, target);
                }
            }
        }
        return best;

        void Try(Vector2 tip, Vector2 way, float size, int cost, Span<(Vector2, float)> discs, in Rect target)
        {
            for (int i = 0; i < discs.Length; i++) discs[i] = (tip + way * size * Shape[i].Middle, size * Shape[i].Radius);
            if (cost < least && cost + cover.Cost(discs, target, TargetWorth, least - cost) is var whole && whole < least) (best, least) = (new HandPlace(tip, way, size, whole), whole);
        }
    }
}
