/*
 * Runs one test scene at a time beside a panel that lists scenes and steps. The host calls Resize,
 * Post, Step and Draw. Draw paints the scene and the panel and records the panel's buttons, and
 * Post tests the pointer against those recorded last. The panel is measured in points and the
 * scene in pixels, with the density between them. Scenes share one static world, so the open one
 * is disposed before the next is created.
 */
namespace Scenes;

/// <summary>
/// A window with the list of all test scenes, the open scene beside it, its steps as buttons, and a slider for its speed. The host passes
/// it the input, the steps and the painter that the game would get.
/// </summary>
public sealed class SceneBrowser : IDisposable
{
    private const float PanelWidth = 300, RowHeight = 34, Margin = 10, MostSpeed = 4, MostOfHeight = 0.4f;

    private static readonly Colour Ground = Colour.Parse("#20242E"), Row = Colour.Parse("#323848"), Lit = Colour.Parse("#4C7BD9"),
        Bright = Colour.Parse("#F2F4F8"), Dim = Colour.Parse("#9AA3B5"), Red = Colour.Parse("#E2665C");

    /// <summary>
    /// Each text is laid out once for each colour and kept for later frames.
    /// </summary>
    private readonly Dictionary<(string, Colour), TextBlock> _texts = [];
    /// <summary>
    /// Areas are in points, in the order of drawing. Draw refills the list on each call.
    /// </summary>
    private readonly List<(Rect Area, Action<Vector2> Action, bool Drags)> _buttons = [];
    private readonly Scrolled _list = new(), _steps = new();
    private readonly List<string> _errors = [];
    private readonly HashSet<SceneStep> _failed = [];
    /// <summary>
    /// Set from the press on a dragging button until the pointer goes up. Meanwhile, moves stay
    /// with the panel even when the pointer is over the scene.
    /// </summary>
    private Action<Vector2>? _drag;
    private Vector2 _pointer, _window;
    private TestScene? _scene;
    private Type? _type;
    private string _filter = "";
    private float _speed = 1, _density = 1;

    public SceneBrowser(string? firstScene = null)
    {
        Log.Written += Note;
        // Without a name, the empty text matches every scene and the first one opens. If nothing
        // matches, the type is null and Open does nothing.
        _type = SceneList.All.FirstOrDefault(t => t.Name.Contains(firstScene ?? "", StringComparison.OrdinalIgnoreCase));
        Open(_type);
    }

    /// <summary>Sets the window's size in pixels, and the number of pixels per point on this screen.</summary>
    public void Resize(Vector2 window, float density)
    {
        (_window, _density) = (window, density);
        // A window 2000 pixels wide at density 2 leaves 2000 - 600 = 1400 for the scene. The size
        // never falls below 1 by 1, even before the host has given a window size.
        if (_scene != null) _scene.Size = Vector2.Max(Vector2.One, window - new Vector2(PanelWidth * density, 0));
    }

    public void Post(in InputEvent input)
    {
        // Keys go to the side of the window where the pointer is.
        if (input.Kind <= InputKind.Wheel)
        {
            _pointer = input.Position / _density;
            // Text is wanted over the panel for the filter, and elsewhere only while a text field
            // of the scene has the focus.
            InputQueue.WantsText = _pointer.X < PanelWidth || Keyboard.Focus is TextField;
        }
        if (input.Kind == InputKind.PointerUp) _drag = null;
        if (_pointer.X >= PanelWidth && _drag == null)
        {
            // The scene counts from its own left edge: at density 2, pixel 700 of the window is
            // its pixel 100.
            InputQueue.Post(input with { Position = input.Position - new Vector2(PanelWidth * _density, 0) });
            return;
        }
        if (input.Kind == InputKind.Wheel) (_list.Area.Contains(_pointer) ? _list : _steps).Turn(input.Wheel.Y * RowHeight * 2);
        if (input.Kind == InputKind.Text) _filter += input.Text;
        if (input is { Kind: InputKind.KeyDown, Key: "Backspace" } && _filter != "") _filter = _filter[..^1];
        if (input.Kind == InputKind.PointerMoved) _drag?.Invoke(_pointer);
        if (input.Kind != InputKind.PointerDown) return;
        // The last match wins, as it was drawn on top.
        int hit = _buttons.FindLastIndex(b => b.Area.Contains(_pointer));
        if (hit < 0) return;
        var (_, action, drags) = _buttons[hit];
        if (drags) _drag = action;
        // The action runs on the press itself, so a press on the speed track sets the speed
        // without any move.
        action(_pointer);
    }

    public void Step(double realSeconds) => World.Step(realSeconds * _speed, draws: false);

    public void Draw(Painter painter)
    {
        painter.Push(new Vector2(PanelWidth * _density, 0));
        painter.PushClip(new Rect(0, 0, _window.X - PanelWidth * _density, _window.Y));
        Screen.Draw(painter);
        painter.Pop();
        painter.Pop();

        _buttons.Clear();
        // From here on, all is drawn in points, the unit in which the pointer is kept too.
        painter.Push(Vector2.Zero, _density);
        float height = _window.Y / _density;
        painter.DrawBox(new Rect(0, 0, PanelWidth, height), Ground);
        var found = SceneList.All.Where(t => t.Name.Contains(_filter, StringComparison.OrdinalIgnoreCase)).ToList();
        float y = DrawLine(painter, 0, _filter == "" ? $"{found.Count} scenes (type to find one)" : $"{_filter}_", Dim);
        // The list is as high as its rows, up to 40% of the panel. At a height of 1000, 10 scenes
        // take 340 and 20 scenes take 400 and scroll.
        y = DrawRows(painter, _list, y, Math.Min(found.Count * RowHeight, height * MostOfHeight), found.Count,
            i => (found[i].Name, found[i] == _type ? Lit : Row, () => Open(found[i])));
        y = DrawSpeed(painter, y);
        if (_scene is { Steps: var steps })
            DrawRows(painter, _steps, y, height - y - _errors.Count * RowHeight, steps.Count, i => (steps[i].Name, _failed.Contains(steps[i]) ? Red : Row, () => Do(steps[i])));
        y = height - _errors.Count * RowHeight;
        foreach (string error in _errors) y = DrawLine(painter, y, error, Red);
        painter.Pop();
    }

    public void Dispose()
    {
        // The log's event would otherwise keep this browser alive and go on calling it.
        Log.Written -= Note;
        _scene?.Dispose();
    }

    private float DrawRows(Painter painter, Scrolled rows, float y, float height, int count, Func<int, (string Text, Colour Colour, Action Action)> row)
    {
        // Placing comes before drawing, because it pulls the offset back into range when the
        // filter has shortened the list.
        rows.Place(new Rect(0, y, PanelWidth, height), count * RowHeight);
        painter.PushClip(rows.Area);
        for (int i = 0; i < count; i++)
        {
            float top = y + i * RowHeight - rows.Offset;
            // Only rows wholly outside are skipped. Those partly inside are drawn and cut off by
            // the clip.
            if (top <= y - RowHeight || top >= y + height) continue;
            var (text, colour, action) = row(i);
            DrawButton(painter, top, text, colour, _ => action(), rows.Area);
        }
        painter.Pop();
        return y + height;
    }

    private float DrawSpeed(Painter painter, float y)
    {
        y = DrawLine(painter, y, $"Speed {_speed:0.0}", Dim);
        var track = new Rect(Margin, y, PanelWidth - 2 * Margin, RowHeight / 2);
        painter.DrawBox(track, Row, RowHeight / 4);
        // The bar is at least as wide as it is high, which leaves room for its round ends at speed
        // 0. At speed 1 it fills 70 of 280 points.
        painter.DrawBox(track with { Width = Math.Max(track.Height, track.Width * _speed / MostSpeed) }, Lit, RowHeight / 4);
        // The clamp lets a drag run past both ends. The middle of the track, x = 150, gives 0.5 *
        // 4 = 2.
        _buttons.Add((track, at => _speed = MathF.Round(Math.Clamp((at.X - track.X) / track.Width, 0, 1) * MostSpeed, 1), true));
        y += RowHeight;
        y = DrawButton(painter, y, "Start again", Row, _ => Open(_type));
        return DrawButton(painter, y, "All steps", Row, _ => DoAll()) + Margin;
    }

    private float DrawButton(Painter painter, float y, string text, Colour colour, Action<Vector2> action, Rect? within = null)
    {
        var area = new Rect(Margin, y, PanelWidth - 2 * Margin, RowHeight - 4);
        // Only buttons in the plain row colour light up under the pointer, so the open scene and
        // failed steps keep theirs.
        painter.DrawBox(area, area.Contains(_pointer) && colour == Row ? Lit.WithAlpha(0.5f) : colour, 6);
        // Cutting the area to the visible part stops a half-hidden row from taking clicks meant
        // for what lies beside the list.
        _buttons.Add((within is { } part ? area.Intersect(part) : area, action, false));
        DrawLine(painter, y, text, Bright);
        return y + RowHeight;
    }

    private float DrawLine(Painter painter, float y, string text, Colour colour)
    {
        if (!_texts.TryGetValue((text, colour), out var block))
            _texts.Add((text, colour), block = new TextBlock(text, 17, colour) { VerticalAlign = VerticalAlign.Middle, MinSize = 8, Width = PanelWidth - 4 * Margin, Height = RowHeight - 4 });
        painter.DrawText(block, new Vector2(2 * Margin, y));
        return y + RowHeight;
    }

    private void Open(Type? type)
    {
        if (type == null) return;
        // Disposing resets the shared world, so it must happen before the new scene fills it. The
        // errors are also cleared before that, so those logged by the new scene's constructor
        // stay.
        _scene?.Dispose();
        _errors.Clear();
        _failed.Clear();
        _type = type;
        _scene = SceneList.Open(type);
        Resize(_window, _density);
    }

    /// <summary>
    /// Starts from a fresh scene and runs every step within this one call, without drawing between
    /// them or heeding the speed. A failed step doesn't stop the rest, since Do catches its
    /// exception.
    /// </summary>
    private void DoAll()
    {
        Open(_type);
        if (_scene == null) return;
        _scene.Step();
        foreach (var step in _scene.Steps)
        {
            Do(step);
            _scene.Step(step.SecondsAfter);
        }
    }

    /// <summary>
    /// Failure marks the step, which turns its row red, and a later success removes the mark.
    /// </summary>
    private void Do(SceneStep step)
    {
        try
        {
            step.Action();
            _failed.Remove(step);
        }
        catch (Exception e)
        {
            _failed.Add(step);
            Log.Exception(e, step.Name);
        }
    }

    private void Note(LogEntry entry)
    {
        if (entry.Level != Engine.LogLevel.Error) return;
        lock (_errors)
        {
            _errors.Add(entry.Message);
            // Five messages stay at most: a sixth pushes out the oldest.
            if (_errors.Count > 5) _errors.RemoveAt(0);
        }
    }

    /// <summary>A part of the panel that scrolls with the wheel.</summary>
    private sealed class Scrolled
    {
        private float _length;

        public Rect Area { get; private set; }
        public float Offset { get; private set; }

        public void Place(Rect area, float length)
        {
            (Area, _length) = (area, length);
            Turn(0);
        }

        /// <summary>
        /// Turning up lowers the offset. Rows of 680 in an area of 400 allow 0 to 280, and rows
        /// that fit allow only 0.
        /// </summary>
        public void Turn(float by) => Offset = Math.Clamp(Offset - by, 0, Math.Max(0, _length - Area.Height));
    }
}
