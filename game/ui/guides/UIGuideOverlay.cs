namespace Stellan.Beta;

public readonly record struct UIGuideRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Points at a part of the screen below it.</summary>
public sealed class UIGuideOverlay : AbstractUIPopupCanvas<UIGuideOverlay, UIGuideRegistry>
{
    public enum GuideType
    {
        /// <summary>Only the target is bright, and nothing can be clicked.</summary>
        Overlay = 0,

        /// <summary>Only the target can be clicked.</summary>
        Guide = 1,

        /// <summary>A hand that blocks nothing.</summary>
        Usher = 2,

        /// <summary>A hand that waits for a click on the target, while everything else can be seen and clicked as well.</summary>
        Invitation = 3,
    }

    /// <summary>
    /// Objects on the target's edge count as marks, and lie within the ring, if they are smaller than this part of the target. The inset is
    /// the part of a mark, in design units, for which the ring's own distance leaves room.
    /// </summary>
    private const float LargestMark = 0.75f, MarkInset = 8;

    /// <summary>Height, in design units, above which a target contains more than a button or a face.</summary>
    private const float LargePlace = 220;

    /// <summary>
    /// Part by which the hand grows when the player clicks in the dark, and the time, in real seconds, in which it grows and shrinks again.
    /// </summary>
    private const float Growth = 0.4f, SecondsOfGrowth = 0.5f;

    private static int _openCount;

    /// <summary>Decides whether the overlay blocks input.</summary>
    [Authored(Required = true)] public CanvasGroup canvasGroup;

    /// <summary>The ring around the target.</summary>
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

    /// <summary>Whether an overlay is open.</summary>
    public static bool IsValid => _openCount > 0;

    /// <summary>Dispose requests don't close the overlay, because the guide decides when it ends.</summary>
    public override bool IsEventDisposable => false;

    public void SetOverlay(RectShape target) => Set(GuideType.Overlay, target, null);

    public void SetGuide(RectShape target, Action? onClick) => Set(GuideType.Guide, target, onClick);

    public void SetUsher(RectShape target) => Set(GuideType.Usher, target, null);

    public void SetInvitation(RectShape target, Action? onClick) => Set(GuideType.Invitation, target, onClick);

    /// <summary>
    /// Lets the player hold the target. The callback gets true when the pointer is pressed and false when it is released, which counts as
    /// the click.
    /// </summary>
    public void SetHold(Action<bool> onPress) => _onPress = onPress;

    /// <summary>Whether only the target can be seen or clicked.</summary>
    internal bool IsDark => guideType is GuideType.Overlay or GuideType.Guide;

    /// <summary>The hand's current size. After a click in the dark, it grows quickly and shrinks slowly, without a jump.</summary>
    private float HandSize => Place.Size * (1 + Growth * MathF.Sin(MathF.PI * MathF.Sqrt(Math.Min(1, (float)(Clock.RealSeconds - _missedAt) / SecondsOfGrowth))));

    /// <summary>The place of the hand.</summary>
    internal HandPlace Place { get; private set; }

    /// <summary>Whether the overlay has been told to close.</summary>
    public bool IsClosing { get; private set; }

    /// <summary>The overlay may have been told to close before it has opened.</summary>
    protected override bool IsActiveOnLaunch => !IsClosing;

    /// <summary>Stops following the target.</summary>
    public void Unset() => targetRect = null;

    /// <summary>Called when the target has been clicked. Ignored while the overlay is closing.</summary>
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

    /// <summary>Called when the player clicks in the dark. This does nothing but let the hand grow, to show where it is.</summary>
    public void OnMiss()
    {
        if (Clock.RealSeconds >= _missedAt + SecondsOfGrowth) _missedAt = Clock.RealSeconds;
    }

    public override void OnExitClick()
    {
        // If the player is still holding the target, this counts as a click.
        OnPress(false);
        IsClosing = true;
        IsActive = false;
        canvasGroup.BlocksInput = false;
    }

    public void Exit() => Dispose();

    /// <summary>Blocks the back key while the screen is dark, so that the player can't leave. Otherwise, the key works as usual.</summary>
    public override bool Escape() => IsDark && !IsClosing;

    /// <summary>Returns whether a click would hit the target if there were no overlay.</summary>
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
        // Nothing may stay blocked around a target that no longer exists.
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
            // Marks hop, so the ring keeps the largest size that they have needed.
            var marked = WithMarks(targetRect.Owner, target, target);
            (_below, _above) = (Vector2.Max(_below, target.Position - marked.Position), Vector2.Max(_above, marked.Position + marked.Size - target.Position - target.Size));
            target = Rect.Between(target.Position - _below, target.Position + target.Size + _above);
        }
        // The dark around the ring consists of several pieces. They meet on whole pixels, because there would be bright gaps between them
        // otherwise.
        var border = shadeRect.UpperRightOffset;
        var (lower, upper) = (ToWholePixel(target.Position - border), ToWholePixel(target.Position + target.Size + border));
        guideRect.WorldPosition = new Vector3((lower + upper) / 2, 0);
        guideRect.Size = upper - lower - 2 * border;
        if (!fingerRect.Owner.ActiveSelf) return;
        PlaceHand(target);
        fingerRect.Scale = new Vector3(Place.Way * HandSize, 1);
    }

    /// <summary>Finds a new place for the hand if the target has come to rest elsewhere, or if there is another page below.</summary>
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

    /// <summary>
    /// Returns the area at which the hand points. On a large target, this is the button that a click presses, or else the golden sign that
    /// stands above a land, or else the target's inner part.
    /// </summary>
    private Rect FindAim(in Rect ring)
    {
        if (ring.Height < LargePlace) return ring;
        var place = targetRect!.Owner;
        if (place.GetBelow<Button>(false)?.Shape.WorldRect is { } button && button.Height < ring.Height / 2) return button;
        return place.AllBelow<Panel>(false).Find(static p => p.Style?.Name == "MainButton")?.Shape.WorldRect ?? ring.Inset(ring.Height / 4);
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
