using System.Numerics;

namespace Engine;

/// <summary>
/// The one pointer: mouse, finger, or code. Takes what the player did from the queue at the beginning of each frame
/// and hands it to the objects below the point.
/// </summary>
public static partial class Pointer
{
    /// <summary>Design units that a press may move before it becomes a drag.</summary>
    private const float DragDistance = 14;

    /// <summary>Real seconds and pixels within which a second press still belongs to the first.</summary>
    private const double DoubleClickSeconds = 0.5, DoubleClickPixels = 16;

    /// <summary>A hand that clicks again and again has noticed a change once it has rested for so many real seconds, or has gone so many pixels.</summary>
    private const double SecondsToNotice = 1, PixelsToNotice = 40;

    private static readonly PointerEvent Event = new();
    private static readonly List<SceneObject> Hovered = [], NowHovered = [];
    private static Vector2 _pixel, _pressPixel, _dragPixel;
    private static Canvas? _canvas;
    private static SceneObject? _hit, _pressed, _clicked, _dragged;
    private static bool _isMoved;
    private static double _ignoresUntil;
    private static long _hoverVersion;

    /// <summary>The last press, also one that met nothing.</summary>
    private static (Vector2 Pixel, double At) _touch = (default, double.NegativeInfinity);

    /// <summary>The last press that came too late for what was there, and for how many real seconds the hand has to rest.</summary>
    private static (Vector2 Pixel, double At, double Pause) _late = (default, double.NegativeInfinity, 0);

    /// <summary>Places where presses don't count yet, and until when.</summary>
    private static readonly List<(SceneObject Place, double Until)> Resting = [];

    /// <summary>The last press that counted, and what was shown there.</summary>
    private static ((Vector2 Pixel, double At) Press, long Showing) _counted;

    /// <summary>The press of the last click that wasn't the second of a double one.</summary>
    private static (Vector2 Pixel, double At) _first = (default, double.NegativeInfinity);

    /// <summary>In device pixels of the window, y down.</summary>
    public static Vector2 Pixel => _pixel;

    /// <summary>The right or the middle button went down or up, wherever the pointer is.</summary>
    public static event Action<InputEvent>? OtherButton;

    /// <summary>Somebody presses this, and nothing has come of it yet. Nobody hears of presses that don't count.</summary>
    public static event Action<SceneObject>? Pressing;

    public static bool IsDown { get; private set; }

    /// <summary>Where the last press was, in device pixels, and when, in real seconds; long ago before the first.</summary>
    public static (Vector2 Pixel, double At) LastPress { get; private set; } = (default, double.NegativeInfinity);

    public static bool IsDragging => _dragged != null;

    /// <summary>A press there would meet nothing now, whatever is shown.</summary>
    public static bool IsIgnored(Vector2 pixel) => Clock.RealSeconds < _ignoresUntil || IsLate(pixel) || IsResting(pixel);

    /// <summary>The topmost visible object that the pointer would stop at there.</summary>
    public static SceneObject? HitTest(Vector2 pixel) => Canvas.HitTest(pixel, out _);

    /// <summary>For whatever pays, or can't be undone, with each click: the first of a double one has done it already. Any other click counts as the first from then on.</summary>
    public static bool IsSecondClick()
    {
        if (LastPress != _first && IsRepeated(_first)) return true;
        _first = LastPress;
        return false;
    }

    /// <summary>Something closes or opens by itself: for so many real seconds presses meet nothing, for nobody has seen yet what is there now.</summary>
    public static void Ignore(double seconds) => _ignoresUntil = Clock.RealSeconds + seconds;

    /// <summary>Buttons come or go by themselves: whoever is clicking there means what he saw, so his presses meet nothing until his hand has rested or gone elsewhere.</summary>
    /// <param name="place">Where that happens; whoever clicks beside it, or on a page that covers it, is heard. Everywhere when left out.</param>
    /// <param name="rest">So many real seconds his hand has to rest: longer where something has to be read first.</param>
    public static void IgnoreLate(SceneObject? place = null, double rest = SecondsToNotice)
    {
        if (!IsDown && Clock.RealSeconds >= _touch.At + rest) return;
        if (place != null && !IsAt(place, _touch.Pixel)) return;
        _late = (_touch.Pixel, Clock.RealSeconds, rest);
        // What he is just pressing said something else when he began.
        _clicked = null;
    }

    /// <summary>Something else comes by itself to where a button was: for so many real seconds presses meet nothing there, also those of a hand that was only on its way.</summary>
    public static void Rest(SceneObject place, double seconds)
    {
        Resting.RemoveAll(static r => Clock.RealSeconds >= r.Until);
        Resting.Add((place, Clock.RealSeconds + seconds));
    }

    /// <summary>Ends a press without a click: the window lost the focus.</summary>
    public static void Cancel()
    {
        _clicked = null;
        if (IsDown) Release();
    }

    internal static void Update()
    {
        MoveGesture();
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
        (_first, _touch, _late, _counted) = (LastPress, LastPress, (default, LastPress.At, 0), (LastPress, 0));
        Hovered.Clear();
        Resting.Clear();
        Gestures.Clear();
        (_gesture, OtherButton, Pressing) = (null, null, null);
    }

    /// <summary>The last press still belongs to that one, as the second of a double click does.</summary>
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

    private static bool IsLate(Vector2 pixel) => Clock.RealSeconds < _late.At + _late.Pause && Vector2.Distance(_late.Pixel, pixel) < PixelsToNotice;

    private static bool IsResting(Vector2 pixel)
    {
        foreach (var (place, until) in Resting)
            if (Clock.RealSeconds < until && place.Exists && IsAt(place, pixel)) return true;
        return false;
    }

    /// <summary>That is there, and no other page lies over it.</summary>
    private static bool IsAt(SceneObject place, Vector2 pixel) =>
        Sight.PixelsOf(place).Contains(pixel) && (Canvas.HitTest(pixel, out var canvas) == null || canvas!.Top == place.GetAbove<Canvas>()!.Top);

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
        _touch = (_pixel, Clock.RealSeconds);
        if (IsLate(_pixel)) _late.At = Clock.RealSeconds;
        if (IsIgnored(_pixel)) return;
        _pressPixel = _dragPixel = _pixel;
        LastPress = (_pixel, Clock.RealSeconds);
        _hit = Canvas.HitTest(_pixel, out _canvas);
        long showing = _canvas?.Top.ShownAs ?? 0;
        // Whoever clicks twice or more means what was there before: nobody has seen yet what the first click opened or uncovered.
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
        EndPress();
        var clicked = _clicked;
        _clicked = null;
        if (clicked is { IsActive: true } && Canvas.HitTest(_pixel, out _) is { } now && Above<IClickHandler>(now) == clicked)
        {
            // A button that hides itself is heard all the same.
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

    /// <summary>Whoever was pressed hears of the end, or a button held down would go on for ever.</summary>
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
