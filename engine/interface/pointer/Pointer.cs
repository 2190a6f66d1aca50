using System.Numerics;

namespace Engine;

/// <summary>
/// The only pointer, moved by mouse, finger or code. At the beginning of each frame, it takes the player's inputs from the queue and passes
/// them to the objects under the pointer.
/// </summary>
public static partial class Pointer
{
    /// <summary>Distance, in design units, that a press can move before it becomes a drag.</summary>
    private const float DragDistance = 14;

    /// <summary>Longest time, in real seconds, and distance, in pixels, between the two presses of a double click.</summary>
    private const double DoubleClickSeconds = 0.5, DoubleClickPixels = 16;

    /// <summary>Time, in real seconds, in which the player notices that another page has come. See also <see cref="Meaning"/>.</summary>
    public const double SecondsToNotice = 0.7;

    /// <summary>
    /// Pause, in real seconds, or movement, in pixels, after which a player who clicks again and again has noticed that something has
    /// changed.
    /// </summary>
    private const double SecondsOfPause = 1, PixelsToNotice = 40;

    private static readonly PointerEvent Event = new();
    private static readonly List<SceneObject> Hovered = [], NowHovered = [];
    private static Vector2 _pixel, _pressPixel, _dragPixel;
    private static Canvas? _canvas;
    private static SceneObject? _hit, _pressed, _clicked, _dragged;
    private static bool _isMoved;
    private static double _ignoresUntil;
    private static long _hoverVersion;

    /// <summary><see cref="Canvas.Showings"/> before the inputs of this frame.</summary>
    private static long _showings;

    /// <summary>
    /// Where and when the player last clicked on something that had changed by itself, the pause, in real seconds, after which clicks count
    /// there again, and the object that had changed.
    /// </summary>
    private static (Vector2 Pixel, double At, double Pause, SceneObject? Place) _late;

    /// <summary>The last press that wasn't ignored, and the <see cref="Canvas.ShownAs"/> of the page that it hit.</summary>
    private static ((Vector2 Pixel, double At) Press, long Showing) _counted;

    /// <summary>The press of the last click that wasn't the second one of a double click.</summary>
    private static (Vector2 Pixel, double At) _first = (default, double.NegativeInfinity);

    /// <summary>
    /// Number of quick presses in one place up to the last one, and the <see cref="Canvas.ShownAs"/> of the page on which they began.
    /// </summary>
    private static (int Count, long Showing) _series;

    /// <summary>Position of the pointer in device pixels of the window, with y pointing down.</summary>
    public static Vector2 Pixel => _pixel;

    /// <summary>Raised when the right or the middle button is pressed or released, wherever the pointer is.</summary>
    public static event Action<InputEvent>? OtherButton;

    /// <summary>Raised when the player presses an object, before that has any effect. Not raised for presses that are ignored.</summary>
    public static event Action<SceneObject>? Pressing;

    public static bool IsDown { get; private set; }

    /// <summary>
    /// Position, in device pixels, and time, in real seconds, of the last press that wasn't ignored. The time is negative infinity before
    /// the first.
    /// </summary>
    public static (Vector2 Pixel, double At) LastPress { get; private set; } = (default, double.NegativeInfinity);

    /// <summary>The last press, including those that were ignored.</summary>
    public static (Vector2 Pixel, double At) LastTouch { get; private set; } = (default, double.NegativeInfinity);

    public static bool IsDragging => _dragged != null;

    /// <summary>
    /// Whether the last click is the second of several quick ones in one place. Buttons that players press again and again ignore only this
    /// one: a third click shows that they mean it.
    /// </summary>
    public static bool IsOnlySecondClick => _series.Count == 2;

    /// <summary>
    /// Whether the last click is one of several quick ones in one place that began on another page. Buttons that use up a ticket ignore it,
    /// because it was meant for that page.
    /// </summary>
    public static bool IsFromOtherPage => _series.Showing != _counted.Showing;

    /// <summary>Returns whether a press at this point would be ignored now, whatever is shown there.</summary>
    public static bool IsIgnored(Vector2 pixel) => IsLate(pixel) || IsUnread(pixel);

    /// <summary>Returns whether something has changed by itself at this point, and the player can't have seen yet what a press does there now.</summary>
    internal static bool IsUnread(Vector2 pixel) => Clock.RealSeconds < _ignoresUntil || Meaning.Rests(pixel) || Canvas.IsUnseen(pixel);

    /// <summary>
    /// Whether an input of this frame has opened a page. Further inputs of the frame were made before the player could see it, so they press
    /// nothing.
    /// </summary>
    internal static bool HasOpenedPage => Canvas.Showings != _showings;

    /// <summary>Returns the topmost visible object that would catch the pointer at this point.</summary>
    public static SceneObject? HitTest(Vector2 pixel) => Canvas.HitTest(pixel, out _);

    /// <summary>
    /// Returns whether the last click is the second one of a double click. Buttons that cost something or can't be undone ignore it,
    /// because the first click has already had its effect. Any other click counts as a first one from then on.
    /// </summary>
    public static bool IsSecondClick()
    {
        if (LastPress != _first && IsRepeated(_first)) return true;
        _first = LastPress;
        return false;
    }

    /// <summary>Called before a key presses a button, which is never a second click, even if the last click was one.</summary>
    internal static void EndDoubleClick() => (_first, _series) = (LastPress, (1, _counted.Showing));

    /// <summary>
    /// Ignores all presses for a number of real seconds, because something closes or opens by itself and the player hasn't seen yet what is
    /// there now.
    /// </summary>
    public static void Ignore(double seconds = SecondsToNotice) => _ignoresUntil = Clock.RealSeconds + seconds;

    /// <summary>
    /// Called when a page or a price has come under the pointer of a player who may be clicking again and again. Further clicks there are
    /// meant for what was there before, so they are ignored until the player pauses or moves the pointer away.
    /// </summary>
    /// <param name="place">The page or the button. Clicks beside it, or on a page that covers it, are never ignored.</param>
    /// <param name="pause">Time, in real seconds, after which clicks count again: longer if there is something to read first.</param>
    public static void IgnoreLate(SceneObject place, double pause = SecondsOfPause)
    {
        if (!IsDown && Clock.RealSeconds >= LastTouch.At + pause) return;
        _late = (LastTouch.Pixel, Clock.RealSeconds, pause, place);
        // A press that has already begun was meant for the former button, so it doesn't become a click.
        if (IsLate(LastTouch.Pixel)) _clicked = null;
    }

    /// <summary>Ends a press without a click, because the window has lost the focus.</summary>
    public static void Cancel()
    {
        _clicked = null;
        if (IsDown) Release();
    }

    /// <summary>Called at the beginning of a press that isn't meant for the object under the pointer. It can still become a drag.</summary>
    internal static void RefuseClick() => _clicked = _pressed = null;

    internal static void Update()
    {
        MoveGesture();
        _showings = Canvas.Showings;
        while (InputQueue.TryTake(out var input))
        {
            try
            {
                Handle(input);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"handling {input.Kind}");
            }
            LetGoOfHidden();
        }
        LetGoOfHidden();
        if (_isMoved || _hoverVersion != Layout.Version) Hover();
    }

    internal static void Reset()
    {
        (_hit, _pressed, _clicked, _dragged, _canvas, IsDown) = (null, null, null, null, null, false);
        (_pixel, _isMoved, _ignoresUntil, LastPress) = (default, false, 0, (default, double.NegativeInfinity));
        (_first, LastTouch, _late, _counted, _series) = (LastPress, LastPress, default, (LastPress, 0), default);
        Hovered.Clear();
        Gestures.Clear();
        (_gesture, OtherButton, Pressing) = (null, null, null);
    }

    /// <summary>
    /// Returns whether the last press and the given one are close enough to each other, in time and place, to be a double click.
    /// </summary>
    private static bool IsRepeated((Vector2 Pixel, double At) press) =>
        LastPress.At < press.At + DoubleClickSeconds && Vector2.Distance(LastPress.Pixel, press.Pixel) < DoubleClickPixels;

    private static void Handle(in InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.PointerMoved:
                MoveTo(input.Position);
                break;
            case InputKind.PointerDown when input.Button == PointerButton.Left:
                MoveTo(input.Position);
                if (!IsDown) Press(input.IsBlind);
                break;
            case InputKind.PointerUp when input.Button == PointerButton.Left:
                MoveTo(input.Position);
                if (IsDown) Release();
                break;
            case InputKind.PointerDown or InputKind.PointerUp:
                MoveTo(input.Position);
                OtherButton?.Invoke(input);
                break;
            case InputKind.Wheel:
                MoveTo(input.Position);
                Turn(input.Wheel);
                break;
            default:
                Keyboard.Handle(input);
                break;
        }
    }

    private static bool IsLate(Vector2 pixel) =>
        Clock.RealSeconds < _late.At + _late.Pause && Vector2.Distance(_late.Pixel, pixel) < PixelsToNotice && _late.Place is { Exists: true } place && IsAt(place, pixel);

    /// <summary>
    /// Returns whether the object is at this point and no other page covers it; false for an object that was taken off its page.
    /// </summary>
    internal static bool IsAt(SceneObject place, Vector2 pixel) => place.GetAbove<Canvas>()?.Top is { } page
        && Sight.PixelsOf(place).Contains(pixel) && (Canvas.HitTest(pixel, out var canvas) == null || canvas!.Top == page);

    private static void MoveTo(Vector2 pixel)
    {
        if (pixel == _pixel) return;
        _pixel = pixel;
        _isMoved = true;
        if (!IsDown || _hit == null) return;
        Fill(_hit);
        if (_dragged == null && Event.Travel.Length() < DragDistance) return;
        if (_dragged == null) BeginDrag();
        if (_dragged == null) return;
        _dragPixel = _pixel;
        Send<IDragHandler>(_dragged, static (h, e) => h.OnDrag(e));
    }

    private static void Press(bool isBlind)
    {
        IsDown = true;
        if (isBlind) return;
        LastTouch = (_pixel, Clock.RealSeconds);
        if (IsLate(_pixel)) _late.At = Clock.RealSeconds;
        if (HasOpenedPage || IsIgnored(_pixel)) return;
        _pressPixel = _dragPixel = _pixel;
        var last = LastPress;
        LastPress = (_pixel, Clock.RealSeconds);
        // A click somewhere else ends a double click.
        if (Vector2.Distance(_pixel, _first.Pixel) >= DoubleClickPixels) _first.At = double.NegativeInfinity;
        _hit = Canvas.HitTest(_pixel, out _canvas);
        long showing = _canvas?.Top.ShownAs ?? 0;
        _series = IsRepeated(last) ? (_series.Count + 1, _series.Showing) : (1, showing);
        // If the first click of several has opened or uncovered another page, the next one is ignored, because the player hasn't seen that
        // page yet.
        if (showing != _counted.Showing && IsRepeated(_counted.Press)) _hit = null;
        else _counted = (LastPress, showing);
        Keyboard.FocusAfterPress(_hit);
        if (_hit == null) return;
        Pressing?.Invoke(_hit);
        Fill(_hit);
        _clicked = Above<IClickHandler>(_hit);
        _pressed = Above<IPressHandler>(_hit);
        for (var o = _hit; o != null; o = o.Parent) Send<IDragHandler>(o, static (h, e) => h.OnTouch(e));
        if (_pressed != null) Send<IPressHandler>(_pressed, static (h, e) => h.OnPress(e));
    }

    private static void BeginDrag()
    {
        for (var o = _hit; o != null && _dragged == null; o = o.Parent)
        {
            var components = o.Components;
            for (int i = 0; i < components.Count && _dragged == null; i++)
                if (Handles<IDragHandler>(components[i]) && ((IDragHandler)components[i]).WantsDrag(Event)) _dragged = o;
        }
        if (_dragged == null) return;
        _clicked = null;
        if (_pressed != _dragged) EndPress();
        Send<IDragHandler>(_dragged, static (h, e) => h.OnBeginDrag(e));
    }

    private static void Release()
    {
        IsDown = false;
        if (_hit != null) Fill(_hit);
        // If the button has changed during the press, the player meant the former one.
        var clicked = Meaning.Rests(_pixel) ? null : _clicked;
        EndPress();
        _clicked = null;
        if (clicked is { IsActive: true } && Canvas.HitTest(_pixel, out _) is { } now && Above<IClickHandler>(now) == clicked)
        {
            // The listeners are collected before the call, so that all of them hear of the click even if the button hides itself.
            Component[] listeners = [.. clicked.Components.Where(static c => c.IsRunning)];
            Send<IClickHandler>(listeners, static (h, e) => h.OnClick(e), true);
        }
        EndDrag();
        _hit = null;
    }

    private static void EndPress()
    {
        var pressed = _pressed;
        _pressed = null;
        if (pressed != null) Send<IPressHandler>(pressed, static (h, e) => h.OnRelease(e), true);
    }

    private static void EndDrag()
    {
        var dragged = _dragged;
        _dragged = null;
        if (dragged != null) Send<IDragHandler>(dragged, static (h, e) => h.OnEndDrag(e), true);
    }

    /// <summary>
    /// Ends the press and the drag of objects that have been hidden. A button that was held down would otherwise act forever.
    /// </summary>
    private static void LetGoOfHidden()
    {
        if (_pressed is { IsActive: false }) EndPress();
        if (_dragged is { IsActive: false }) EndDrag();
        if (_clicked is { IsActive: false }) _clicked = null;
        if (_hit is { Exists: false }) _hit = null;
    }

    private static void Turn(Vector2 notches)
    {
        if (Canvas.HitTest(_pixel, out _canvas) is not { } hit) return;
        Fill(hit);
        Event.Wheel = notches;
        for (var o = hit; o != null; o = o.Parent)
        {
            var components = o.Components;
            for (int i = 0; i < components.Count; i++)
                if (Handles<IWheelHandler>(components[i]) && ((IWheelHandler)components[i]).OnWheel(Event)) return;
        }
    }

    private static void Hover()
    {
        (_isMoved, _hoverVersion) = (false, Layout.Version);
        NowHovered.Clear();
        var hit = Canvas.HitTest(_pixel, out var canvas);
        for (var o = hit; o != null; o = o.Parent) NowHovered.Add(o);
        if (!IsDown) _canvas = canvas;
        Fill(hit);
        for (int i = Hovered.Count - 1; i >= 0; i--)
        {
            var o = Hovered[i];
            if (NowHovered.Contains(o)) continue;
            Hovered.RemoveAt(i);
            Send<IHoverHandler>(o, static (h, e) => h.OnExit(e), true);
        }
        foreach (var o in NowHovered)
        {
            if (Hovered.Contains(o)) continue;
            Hovered.Add(o);
            Send<IHoverHandler>(o, static (h, e) => h.OnEnter(e));
        }
    }

    private static void Fill(SceneObject? target)
    {
        Event.Target = target;
        Event.Wheel = default;
        if (_canvas == null) return;
        Event.Position = _canvas.ToWorld(_pixel);
        Event.Delta = Event.Position - _canvas.ToWorld(_dragPixel);
        Event.Travel = Event.Position - _canvas.ToWorld(_pressPixel);
    }

    private static SceneObject? Above<T>(SceneObject from) where T : class
    {
        for (var o = from; o != null; o = o.Parent)
        {
            var components = o.Components;
            for (int i = 0; i < components.Count; i++)
                if (Handles<T>(components[i])) return o;
        }
        return null;
    }

    private static bool Handles<T>(Component component) where T : class =>
        component is T && component.IsRunning && (component is not EventTrigger trigger || trigger.Listens(typeof(T)));

    private static void Send<T>(SceneObject o, Action<T, PointerEvent> call, bool alsoHidden = false) where T : class => Send(o.Components, call, alsoHidden);

    private static void Send<T>(IReadOnlyList<Component> components, Action<T, PointerEvent> call, bool alsoHidden) where T : class
    {
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (component is not T handler || !(component.IsRunning || (alsoHidden && component.Exists))) continue;
            try
            {
                call(handler, Event);
            }
            catch (Exception e)
            {
                Log.Exception(e, component.ToString());
            }
        }
    }
}
