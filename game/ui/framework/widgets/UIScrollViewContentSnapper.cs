/*
 * Keeps one pending target and moves the content towards it late in each frame. MoveRequest only
 * records the target, so even an instant snap waits for Move, which needs both heights to be above
 * zero. The goal is worked out afresh each frame, so it follows a changing layout, until Finish
 * clears the target and so ends IsSnapping.
 */
namespace Stellan.Beta;

/// <summary>Scrolls a list so that one of its entries is in the middle, as far as the list's ends allow.</summary>
public sealed class UIScrollViewContentSnapper : Component
{
    public enum SnappingType
    {
        Instant = 0,
        Elastic = 1,
    }

    private const float ElasticSpeed = 32;

    private ScrollView _scrollView = null!;
    private SnappingType _snappingType;
    private RectShape? _target;

    public bool IsSnapping => _target != null;

    public RectShape Viewport => _scrollView.Viewport;

    public RectShape? Content => _scrollView.Content;

    /// <summary>
    /// Replaces a pending request. Null cancels it and leaves the content where it is.
    /// </summary>
    public void MoveRequest(RectShape? item, SnappingType type)
    {
        _scrollView.StopMovement();
        _target = item;
        _snappingType = type;
    }

    protected override void OnCreate() => _scrollView = Get<ScrollView>()!;

    protected override void OnLateFrame() => Move();

    private void Move()
    {
        if (_target == null || Content is not { } content) return;
        if (!_target.Owner.Exists)
        {
            _target = null;
            return;
        }
        float viewport = Viewport.Rect.Height, height = content.Rect.Height;
        // The view and its content get their sizes only some frames after they have been created.
        if (viewport <= 0 || height <= 0) return;

        // Content that fits goes to zero at once, even if the request was elastic.
        if (viewport >= height) Finish(content, Vector2.Zero);
        else if (TryFindGoal(content, viewport, height, out var goal)) MoveTo(content, goal);
        else
        {
            Log.Error("Unsupported pivot and anchor configuration.");
            _target = null;
        }
    }

    private bool TryFindGoal(RectShape content, float viewport, float height, out Vector2 goal)
    {
        float y = content.ToLocal(_target!.ToWorld(new Vector3(_target.Rect.Centre, 0))).Y;
        // With the pivot at the top, a viewport of 400, a height of 1000 and a centre at -500,
        // -500 + 200 = -300 lies within -600 to 0, so the offset becomes 300. A centre at -100
        // gives 100, which is clamped to 0: the list stays at its top.
        float? distance = (content.Pivot.Y, content.AnchorMin.Y, content.AnchorMax.Y) switch
        {
            (1, _, 1) => Math.Clamp(y + viewport / 2, viewport - height, 0),
            (0, 0, _) => Math.Clamp(y - viewport / 2, 0, height - viewport),
            (0.5f, 0.5f, 0.5f) => Math.Clamp(y, (viewport - height) / 2, (height - viewport) / 2),
            _ => null,
        };
        goal = new Vector2(content.Offset.X, -distance ?? 0);
        return distance != null;
    }

    private void MoveTo(RectShape content, Vector2 goal)
    {
        if (_snappingType == SnappingType.Instant)
        {
            Finish(content, goal);
            return;
        }
        // The limit of 1 keeps a long frame from overshooting the goal.
        content.Offset = Vector2.Lerp(content.Offset, goal, Math.Clamp(Clock.Delta * ElasticSpeed, 0, 1));
        if (Vector2.DistanceSquared(content.Offset, goal) < 1) Finish(content, goal);
    }

    private void Finish(RectShape content, Vector2 offset)
    {
        content.Offset = offset;
        _target = null;
    }
}
