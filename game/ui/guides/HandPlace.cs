using System.Numerics;

namespace Stellan.Beta;

/// <summary>
/// The place of the guide's hand. The fingertip is on the target, and the rest of the hand is where it hides the least information.
/// </summary>
/// <param name="Tip">Position of the fingertip.</param>
/// <param name="Way">Direction from the fingertip to the hand's other end: -1 for left and down, 1 for right and up.</param>
/// <param name="Size">Size of the hand. 1 is the size of its picture.</param>
/// <param name="Cost">Cost of everything that the hand hides, as counted by <see cref="PageCover"/>.</param>
internal readonly record struct HandPlace(Vector2 Tip, Vector2 Way, float Size, int Cost)
{
    /// <summary>Least distance, in design units, of the fingertip from the target's edges.</summary>
    private const float Depth = 20;

    /// <summary>Size of the smaller hand. It is used if the player may do something else first, and where there is little room.</summary>
    private const float SmallSize = 0.7f;

    /// <summary>Distance, in design units, between the places that are tried along the target's edge.</summary>
    private const float Step = 30;

    /// <summary>
    /// Costs of a place in addition to what is hidden there: for each step away from a corner, for a hand that doesn't come from the
    /// screen's middle, for a smaller hand, and for a fingertip further inside the target.
    /// </summary>
    private const int StepCost = 2, TurnCost = 5, SmallCost = 15, DeepCost = 10;

    /// <summary>Factor for the cost of hiding what the target itself shows, because this is the reason for pointing at it.</summary>
    private const int TargetWorth = 10;

    /// <summary>
    /// Distances of the fingertip from the edge that are tried, as parts of the target's height. A hand beside a button could be taken for
    /// the neighbouring button's.
    /// </summary>
    private static readonly float[] Depths = [0, 0.35f, 0.6f];

    /// <summary>Discs that form the hand between fingertip and sleeve, if it comes from the upper right.</summary>
    private static readonly (Vector2 Middle, float Radius)[] Shape = [(new(7, 13), 20), (new(24, 44), 22), (new(45, 86), 62), (new(65, 122), 62), (new(90, 168), 68), (new(104, 196), 68)];

    /// <summary>Returns the best place for the hand.</summary>
    /// <param name="cover">Knows what can be read there.</param>
    /// <param name="target">The area at which the hand points.</param>
    /// <param name="isQuiet">Whether the player may do something else first, so that the hand is small.</param>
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
                    for (float along = 0; along <= target.Width - 2 * inset.X; along += Step)
                        Try(corner - way * new Vector2(along, 0), way, size, cost + (int)(along / Step) * StepCost, discs, target);
                    if (depth > 0) continue;
                    for (float along = Step; along <= target.Height - 2 * inset.Y; along += Step)
                        Try(corner - way * new Vector2(0, along), way, size, cost + (int)(along / Step) * StepCost, discs, target);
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
