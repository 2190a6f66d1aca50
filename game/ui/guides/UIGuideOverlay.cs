namespace Stellan.Beta;

public readonly record struct UIGuideRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Points at a part of the screen below it.</summary>
public sealed class UIGuideOverlay : AbstractUIPopupCanvas<UIGuideOverlay, UIGuideRegistry>
{
    public enum GuideType
    {
        /// <summary>Only the target is bright, and nothing can be touched.</summary>
        Overlay = 0,

        /// <summary>Only the target can be touched.</summary>
        Guide = 1,

        /// <summary>A finger that is in nobody's way.</summary>
        Usher = 2,

        /// <summary>A finger that waits for the target's touch, while everything else can be seen and touched as well.</summary>
        Invitation = 3,
    }

    /// <summary>A mark on the target's edge belongs into the ring: it is smaller than this part of the target. The ring's own distance has room for a little of it.</summary>
    private const float LargestMark = 0.75f, MarkInset = 8;

    /// <summary>Design units: whatever is higher holds more than a button or a face.</summary>
    private const float LargePlace = 220;

    /// <summary>How much the hand grows for whoever presses in the dark, and in how many seconds it has come and gone.</summary>
    private const float Growth = 0.4f, SecondsOfGrowth = 0.5f;

    private static int _openCount;

    /// <summary>Lets everything or nothing through.</summary>
    [Authored(Required = true)] public CanvasGroup canvasGroup;

    /// <summary>Lies around the target.</summary>
    [Authored(Required = true)] public RectShape guideRect;

    /// <summary>Darkens everything else.</summary>
    [Authored(Required = true)] public RectShape shadeRect;

    /// <summary>The fingertip. The hand below it comes from the upper right.</summary>
    [Authored(Required = true)] public RectShape fingerRect;

    private GuideType guideType;
    private Action? onClickAction;
    private Action<bool>? _onPress;
    private bool _isPressed;
    private RectShape? targetRect;
    private Vector2 _below, _above;
    private Canvas? _page;
    private Rect _seen, _placed;
    private bool _isPlaced;
    private double _missedAt = double.NegativeInfinity;

    static UIGuideOverlay() => World.Resetting += static () => _openCount = 0;

    /// <summary>One is open.</summary>
    public static bool IsValid => _openCount > 0;

    /// <summary>Whoever points has to finish.</summary>
    public override bool IsEventDisposable => false;

    public void SetOverlay(RectShape target) => Set(GuideType.Overlay, target, null);

    public void SetGuide(RectShape target, Action? onClick) => Set(GuideType.Guide, target, onClick);

    public void SetUsher(RectShape target) => Set(GuideType.Usher, target, null);

    public void SetInvitation(RectShape target, Action? onClick) => Set(GuideType.Invitation, target, onClick);

    /// <summary>The target is held as long as the finger lies on it, and was touched when it is let go.</summary>
    public void SetHold(Action<bool> onPress) => _onPress = onPress;

    /// <summary>Nothing but the target can be seen or touched.</summary>
    internal bool IsDark => guideType is GuideType.Overlay or GuideType.Guide;

    /// <summary>Swells at once and settles slowly, without a jump.</summary>
    private float HandSize => Place.Size * (1 + Growth * MathF.Sin(MathF.PI * MathF.Sqrt(Math.Min(1, (float)(Clock.RealSeconds - _missedAt) / SecondsOfGrowth))));

    /// <summary>Where the hand lies.</summary>
    internal HandPlace Place { get; private set; }

    /// <summary>It has been told to go.</summary>
    public bool IsClosing { get; private set; }

    /// <summary>It may be told to go before it has come.</summary>
    protected override bool IsActiveOnLaunch => !IsClosing;

    /// <summary>Follows nothing any more.</summary>
    public void Unset() => targetRect = null;

    /// <summary>The target was touched. On its way out it no longer listens.</summary>
    public void OnClick()
    {
        if (!IsClosing && _onPress == null) onClickAction?.Invoke();
    }

    public void OnPress(bool isDown)
    {
        if (_onPress == null || isDown == _isPressed || isDown && IsClosing) return;
        _isPressed = isDown;
        _onPress(isDown);
        if (!isDown && !IsClosing) onClickAction?.Invoke();
    }

    /// <summary>The dark was pressed, which does nothing: the hand shows where it is.</summary>
    public void OnMiss()
    {
        if (Clock.RealSeconds >= _missedAt + SecondsOfGrowth) _missedAt = Clock.RealSeconds;
    }

    public override void OnExitClick()
    {
        // Whoever still holds the target has touched it.
        OnPress(false);
        IsClosing = true;
        IsActive = false;
        canvasGroup.BlocksInput = false;
    }

    public void Exit() => Dispose();

    /// <summary>Whoever is shown the way can't go back; beside a finger that is in nobody's way he can.</summary>
    public override bool Escape() => IsDark && !IsClosing;

    /// <summary>Whether a touch would meet the target if nobody pointed at it.</summary>
    internal bool IsReachable()
    {
        bool blocked = canvasGroup.BlocksInput;
        canvasGroup.BlocksInput = false;
        bool isReachable = targetRect is { } target && Pointer.FindPoint(target.Owner) != null;
        canvasGroup.BlocksInput = blocked;
        return isReachable;
    }

    protected override void ConstructPopup()
    {
        activateAction += () =>
        {
            _openCount++;
            (onClickAction, targetRect, _onPress) = (null, null, null);
            canvasGroup.BlocksInput = false;
            guideRect.Owner.ActiveSelf = false;
        };
        launchAction += () =>
        {
            if (IsClosing) Dispose();
        };
        deactivateAction += () =>
        {
            _openCount--;
            GuideShade.Remove(Get<CanvasGroup>()!);
        };
    }

    protected override void OnLateFrame()
    {
        if (targetRect == null) return;
        if (targetRect.Owner is { Exists: true, IsActive: true }) Follow();
        // Nothing may stay blocked around a place where nothing is.
        else if (!IsClosing) OnExitClick();
    }

    private void Set(GuideType type, RectShape target, Action? onClick)
    {
        (guideType, targetRect, onClickAction) = (type, target, onClick);
        _below = _above = Vector2.Zero;
        _isPlaced = false;
        canvasGroup.IsInteractable = canvasGroup.BlocksInput = type != GuideType.Usher;
        guideRect.Owner.ActiveSelf = true;
        shadeRect.Owner.ActiveSelf = IsDark;
        fingerRect.Owner.ActiveSelf = type != GuideType.Overlay;
        if (IsDark) GuideShade.Add(Get<CanvasGroup>()!);
        Follow();
    }

    private void Follow()
    {
        var target = targetRect!.WorldRect;
        if (IsDark)
        {
            // Marks hop: the ring keeps room for all of it.
            var marked = WithMarks(targetRect.Owner, target, target);
            (_below, _above) = (Vector2.Max(_below, target.Position - marked.Position), Vector2.Max(_above, marked.Position + marked.Size - target.Position - target.Size));
            target = Rect.Between(target.Position - _below, target.Position + target.Size + _above);
        }
        // The dark around the ring consists of several pieces: they meet on whole pixels, or light falls through between them.
        var border = shadeRect.UpperRightOffset;
        var (lower, upper) = (ToWholePixel(target.Position - border), ToWholePixel(target.Position + target.Size + border));
        guideRect.WorldPosition = new Vector3((lower + upper) / 2, 0);
        guideRect.Size = upper - lower - 2 * border;
        if (!fingerRect.Owner.ActiveSelf) return;
        PlaceHand(target);
        fingerRect.Scale = new Vector3(Place.Way * HandSize, 1);
    }

    /// <summary>Looks anew for the hand's place when the target has come to rest elsewhere, or another page lies below.</summary>
    private void PlaceHand(in Rect target)
    {
        bool isMoving = target != _seen;
        _seen = target;
        var page = PageCover.FindPage(canvas!);
        if (_isPlaced && page == _page && (isMoving || target == _placed)) return;
        (_isPlaced, _page, _placed) = (true, page, target);
        Place = HandPlace.Find(new PageCover(canvas!, isOnlyRead: IsDark), FindAim(guideRect.WorldRect), isQuiet: !IsDark);
        fingerRect.Offset = Place.Tip - guideRect.WorldRect.Centre;
    }

    /// <summary>On a large place the hand lies on the button that a touch presses, or well inside.</summary>
    private Rect FindAim(in Rect ring)
    {
        if (ring.Height < LargePlace) return ring;
        return targetRect!.Owner.GetBelow<Button>(false)?.Shape.WorldRect is { } button && button.Height < ring.Height / 2 ? button : ring.Inset(ring.Height / 4);
    }

    private static Rect WithMarks(SceneObject parent, in Rect target, Rect area)
    {
        for (int i = 0; i < parent.Children.Count; i++)
        {
            var child = parent.Children[i];
            if (!child.ActiveSelf) continue;
            if (child.Get<Graphic>() != null && child.Transform is RectShape shape && shape.WorldRect is var mark && mark.Overlaps(target)
                && mark.Width < target.Width * LargestMark && mark.Height < target.Height * LargestMark)
            {
                mark = mark.Inset(MarkInset);
                area = Rect.Between(Vector2.Min(area.Position, mark.Position), Vector2.Max(area.Position + area.Size, mark.Position + mark.Size));
            }
            area = WithMarks(child, target, area);
        }
        return area;
    }

    private Vector2 ToWholePixel(Vector2 world)
    {
        var canvas = Get<Canvas>()!.Top;
        var pixel = canvas.ToPixel(new Vector3(world, 0));
        return canvas.ToWorld(new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y)));
    }
}
