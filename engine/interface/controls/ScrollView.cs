using System.Numerics;

namespace Engine;

/// <summary>
/// Scrolls its content behind its viewport, by dragging or with the wheel. Code can move the content at any time, even during a drag.
/// </summary>
public sealed class ScrollView : Component, IDragHandler, IWheelHandler
{
    private const float WheelUnits = 120;

    private const float SlowestSpeed = 8;

    /// <summary>Speed, in design units per second, at which players can no longer aim at anything in the content.</summary>
    private const float BlurringSpeed = 400;

    /// <summary>Strength of the spring that pulls the content back to its edge.</summary>
    private const float Pull = 300;

    private const float Step = 1 / 120f;
    private const float LongestFrame = 0.25f;

    private RectShape? _viewport;
    private Vector2 _wanted, _last, _velocity, _frameStart;
    private bool _isDragging;

    /// <summary>The object that is scrolled; the first child when left out. It can be replaced at any time.</summary>
    [Authored]
    public RectShape? Content { get; set; }

    /// <summary>
    /// Rectangle through which the content is visible; the object's own one when left out. It needs a <see cref="Mask"/>.
    /// </summary>
    [Authored]
    public RectShape Viewport
    {
        get => _viewport ?? (RectShape)Transform;
        set => _viewport = value;
    }

    /// <summary>Whether the content scrolls horizontally.</summary>
    [Authored]
    public bool IsHorizontal { get; set; }

    /// <summary>Whether the content scrolls vertically.</summary>
    [Authored]
    public bool IsVertical { get; set; } = true;

    /// <summary>Whether the content can be pulled beyond its edges and springs back. If not, it stops there.</summary>
    [Authored]
    public bool IsElastic { get; set; } = true;

    /// <summary>Part of its speed that the content still has a second after it was released; 0 stops it at once.</summary>
    [Authored(Min = 0, Max = 0.99)]
    public float Inertia { get; set; } = 0.135f;

    /// <summary>Raised when the content has moved, with the normalised position.</summary>
    [Authored]
    public BindableEvent<Vector2> OnScroll { get; } = new();

    /// <summary>Speed of the content, in design units per second.</summary>
    public Vector2 Velocity
    {
        get => _velocity;
        set => _velocity = value;
    }

    public bool IsDragging => _isDragging;

    /// <summary>
    /// Scroll position from (0, 0), where the content's lower left corner is visible, to (1, 1), where its upper right corner is.
    /// </summary>
    public Vector2 NormalisedPosition
    {
        get
        {
            if (Content is not { Owner.Exists: true } content) return Vector2.One;
            var (low, high) = Range(content);
            var offset = content.Position;
            return new Vector2(Part(offset.X, low.X, high.X), Part(offset.Y, low.Y, high.Y));

            // At 1 the content is at its lowest position, so that its far side is visible.
            static float Part(float at, float low, float high) => high - low < 0.01f ? 1 : (high - at) / (high - low);
        }
        set
        {
            if (Content is not { Owner.Exists: true } content) return;
            var (low, high) = Range(content);
            MoveTo(content, high - (high - low) * value);
            _velocity = default;
        }
    }

    public void StopMovement() => _velocity = default;

    void IDragHandler.OnTouch(PointerEvent e)
    {
        // The press only stops the content. It isn't meant for the button that happens to pass by.
        if (_velocity.Length() > BlurringSpeed) Pointer.RefuseClick();
        _velocity = default;
    }

    bool IDragHandler.WantsDrag(PointerEvent e) =>
        (IsHorizontal && Math.Abs(e.Travel.X) >= Math.Abs(e.Travel.Y)) || (IsVertical && Math.Abs(e.Travel.Y) >= Math.Abs(e.Travel.X));

    void IDragHandler.OnBeginDrag(PointerEvent e)
    {
        if (Content is not { Owner.Exists: true } content) return;
        _isDragging = true;
        _frameStart = _last = _wanted = At(content);
    }

    void IDragHandler.OnDrag(PointerEvent e)
    {
        if (!_isDragging || Content is not { Owner.Exists: true } content) return;
        // If code has moved the content since the last event, it stays moved.
        _wanted += At(content) - _last + Along(e.Delta / Viewport.WorldScale.X);
        var (low, high) = Range(content);
        var inside = Vector2.Clamp(_wanted, low, high);
        if (!IsElastic) _wanted = inside;
        MoveTo(content, inside + Stretched(_wanted - inside));
        _last = At(content);
    }

    void IDragHandler.OnEndDrag(PointerEvent e) => _isDragging = false;

    bool IWheelHandler.OnWheel(PointerEvent e)
    {
        if (Content is not { Owner.Exists: true } content || !IsRunning) return false;
        var wheel = e.Wheel;
        if (IsHorizontal && !IsVertical && wheel.X == 0) wheel.X = -wheel.Y;
        var (low, high) = Range(content);
        var before = At(content);
        var at = Vector2.Clamp(before - Along(wheel) * WheelUnits, low, high);
        if (at == before) return false;
        _velocity = default;
        MoveTo(content, at);
        return true;
    }

    protected override void OnCreate()
    {
        if (Content == null && Owner.Children.Count > 0) Content = Owner.Children[0].Transform as RectShape;
    }

    protected override void OnDisable() => (_isDragging, _velocity) = (false, default);

    protected override void OnLateFrame()
    {
        if (Content is not { Owner.Exists: true } content || Clock.RealDelta <= 0) return;
        var at = At(content);
        if (_isDragging)
        {
            // The speed at which the content continues when it is released, smoothed over some frames.
            _velocity = Vector2.Lerp(_velocity, (at - _frameStart) / Clock.RealDelta, Math.Min(1, Clock.RealDelta * 10));
            _frameStart = at;
            return;
        }
        _frameStart = at;
        var (low, high) = Range(content);
        if (_velocity == default && Vector2.Clamp(at, low, high) == at) return;
        for (float left = Math.Min(Clock.RealDelta, LongestFrame); left > 0; left -= Step)
            for (int axis = 0; axis < 2; axis++) Glide(ref at, axis, low[axis], high[axis], Math.Min(left, Step));
        MoveTo(content, at);
        _frameStart = At(content);
    }

    /// <summary>Slows the content down inside its edges; beyond them, a spring pulls it back.</summary>
    private void Glide(ref Vector2 at, int axis, float low, float high, float seconds)
    {
        float inside = Math.Clamp(at[axis], low, high), beyond = at[axis] - inside, speed = _velocity[axis];
        if (beyond != 0 && !IsElastic) (beyond, speed, at[axis]) = (0, 0, inside);
        if (beyond != 0) speed -= (beyond * Pull + speed * 2 * MathF.Sqrt(Pull)) * seconds;
        else speed *= MathF.Pow(Inertia, seconds);
        if (Math.Abs(speed) < SlowestSpeed && Math.Abs(beyond) < 0.5f) (speed, at[axis]) = (0, inside);
        at[axis] += speed * seconds;
        _velocity[axis] = speed;
    }

    private static Vector2 At(RectShape content) => new(content.Position.X, content.Position.Y);

    private Vector2 Along(Vector2 way) => new(IsHorizontal ? way.X : 0, IsVertical ? way.Y : 0);

    private void MoveTo(RectShape content, Vector2 at)
    {
        var position = content.Position;
        var to = new Vector3(IsHorizontal ? at.X : position.X, IsVertical ? at.Y : position.Y, position.Z);
        if (to == position) return;
        content.Position = to;
        if (OnScroll.HasListeners) OnScroll.Invoke(NormalisedPosition);
    }

    /// <summary>
    /// Returns the positions between which the content covers the viewport. Content that is smaller than the viewport stays where its
    /// anchors put it.
    /// </summary>
    private (Vector2 Low, Vector2 High) Range(RectShape content)
    {
        var view = Viewport.Rect;
        if (content.ParentRect is { } parent && parent != Viewport)
        {
            var origin = parent.ToLocal(Viewport.ToWorld(default));
            view = view.Move(new Vector2(origin.X, origin.Y));
        }
        var own = content.Rect;
        var scale = content.Scale;
        var low = new Vector2(view.Right - own.Right * scale.X, view.Bottom - own.Bottom * scale.Y);
        var high = new Vector2(view.X - own.X * scale.X, view.Y - own.Y * scale.Y);
        var rest = new Vector2(content.Position.X, content.Position.Y) - content.OwnOffset;
        for (int axis = 0; axis < 2; axis++)
        {
            if (low[axis] <= high[axis]) continue;
            low[axis] = high[axis] = Math.Clamp(rest[axis], high[axis], low[axis]);
        }
        return (low, high);
    }

    /// <summary>Returns how far the content follows a drag beyond its edge: the further the drag, the less it follows.</summary>
    private Vector2 Stretched(Vector2 beyond)
    {
        var size = Viewport.Rect.Size;
        return new Vector2(Give(beyond.X, size.X), Give(beyond.Y, size.Y));

        static float Give(float by, float size) => size <= 0 ? 0 : (1 - 1 / (Math.Abs(by) * 0.55f / size + 1)) * size * Math.Sign(by);
    }
}
