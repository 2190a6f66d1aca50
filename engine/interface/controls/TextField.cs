using System.Numerics;

namespace Engine;

/// <summary>One line of text to type into, with caret, selection, clipboard, and text that is still being composed.</summary>
public sealed class TextField : Control, IDragHandler
{
    private const float Margin = 24;
    private const float CaretWidth = 4;

    private readonly TextBlock _block = new() { HasMarkup = false, Wraps = false, VerticalAlign = VerticalAlign.Middle };
    private readonly TextBlock _ruler = new() { HasMarkup = false, Wraps = false };
    private readonly TextEdit _edit = new();
    private string _composed = "", _before = "";
    private float _scroll;
    private double _caretSince;

    public TextField() => Colour = Palette.Find("Ink");

    /// <summary>The text in the field. Setting it moves the caret to the end. A change raises <see cref="OnChange"/>.</summary>
    [Authored]
    public string Text
    {
        get => _edit.Text;
        set => Change(_edit.Set(value ?? ""));
    }

    /// <summary>Text that is shown while the field is empty.</summary>
    [Authored]
    public string Placeholder { get; set; } = "";

    /// <summary>Height of the letters in design pixels.</summary>
    [Authored(Min = 1)]
    public float Size { get; set; } = 30;

    /// <summary>Greatest number of characters; 0 for no limit.</summary>
    [Authored(Min = 0)]
    public int CharacterLimit
    {
        get => _edit.Limit;
        set => _edit.Limit = value;
    }

    /// <summary>Whether the whole text is selected when the field gets the focus, so that typing replaces it.</summary>
    [Authored]
    public bool SelectsAll { get; set; }

    /// <summary>
    /// For pages that ask for nothing else: whether the field keeps the focus after Escape or a click beside it. Escape then doesn't undo
    /// what was typed.
    /// </summary>
    [Authored]
    public bool HoldsFocus { get; set; }

    /// <summary>Raised when the text has changed, by typing or by code.</summary>
    [Authored]
    public BindableEvent<string> OnChange { get; } = new();

    /// <summary>
    /// Raised when editing ends: by Enter, by Escape (which undoes the changes), or because the field has lost the focus.
    /// </summary>
    [Authored]
    public BindableEvent<string> OnEndEdit { get; } = new();

    /// <summary>Raised by Enter, after <see cref="OnEndEdit"/>.</summary>
    [Authored]
    public BindableEvent<string> OnEnter { get; } = new();

    /// <summary>Position of the caret: the number of characters before it.</summary>
    public int Caret
    {
        get => _edit.Caret;
        set => _edit.MoveTo(value, false);
    }

    public string SelectedText => _edit.SelectedText;

    protected internal override bool IsTypedInto => true;

    /// <summary>Gives the field the focus, so that typed text appears in it.</summary>
    public override void Submit()
    {
        if (IsUsable) Keyboard.SetFocus(this, false);
    }

    protected internal override void OnFocusGained()
    {
        _before = Text;
        _caretSince = Clock.RealSeconds;
        if (SelectsAll) _edit.SelectAll();
        InputQueue.WantsText = true;
    }

    protected internal override void OnFocusLost()
    {
        // The input method keeps the last syllable open, for example in Korean, until the player types on. Here it is complete.
        string composed = _composed;
        _composed = "";
        if (composed != "") Change(_edit.Insert(composed));
        _edit.MoveTo(_edit.Caret, false);
        InputQueue.WantsText = false;
        OnEndEdit.Invoke(Text);
    }

    bool IDragHandler.WantsDrag(PointerEvent e) => IsPressed && Math.Abs(e.Travel.X) >= Math.Abs(e.Travel.Y);

    void IDragHandler.OnDrag(PointerEvent e) => _edit.MoveTo(CharacterAt(e), true);

    protected override void OnPressed(PointerEvent e)
    {
        // The click that has just given the field the focus leaves the whole text selected.
        if (SelectsAll && _caretSince == Clock.RealSeconds) return;
        _caretSince = Clock.RealSeconds;
        _edit.MoveTo(CharacterAt(e), false);
    }

    protected internal override void OnText(in InputEvent text)
    {
        _caretSince = Clock.RealSeconds;
        if (text.Kind == InputKind.EditingText)
        {
            _composed = text.Text;
            return;
        }
        _composed = "";
        Change(_edit.Insert(text.Text));
    }

    protected internal override bool OnKey(in InputEvent key)
    {
        _caretSince = Clock.RealSeconds;
        // While text is being composed, the keys belong to the system's window for that.
        if (_composed != "") return true;
        bool selects = (key.Modifiers & KeyModifiers.Shift) != 0;
        if ((key.Modifiers & (KeyModifiers.Control | KeyModifiers.System)) != 0 && UseClipboard(key.Key)) return true;
        switch (key.Key)
        {
            case "Left": _edit.MoveTo(_edit.Before, selects); return true;
            case "Right": _edit.MoveTo(_edit.After, selects); return true;
            case "Home" or "Up": _edit.MoveTo(0, selects); return true;
            case "End" or "Down": _edit.MoveTo(Text.Length, selects); return true;
            case "Backspace": Change(_edit.Delete(_edit.Before)); return true;
            case "Delete": Change(_edit.Delete(_edit.After)); return true;
            case "Escape" when HoldsFocus: return false;
            case "Escape":
                // If there is nothing to undo, the page handles Escape.
                bool isChanged = Text != _before;
                Text = _before;
                Keyboard.SetFocus(null, false);
                return isChanged;
            case "Return" or "Keypad Enter" when key.IsRepeat: return true;
            case "Return" or "Keypad Enter":
                Keyboard.SetFocus(null, false);
                OnEnter.Invoke(Text);
                return true;
            default: return false;
        }
    }

    protected internal override void Draw(Painter painter, in Rect area, float alpha)
    {
        var room = new Rect(area.X + Margin, area.Y, Math.Max(1, area.Width - 2 * Margin), area.Height);
        bool isEmpty = Text.Length == 0 && _composed.Length == 0;
        _block.Text = isEmpty ? Placeholder : _composed.Length == 0 ? Text : Text.Insert(Caret, _composed);
        (_block.Size, _ruler.Size, _block.Colour, _block.Height) = (Size, Size, Colour.WithAlpha(Colour.A * (isEmpty || Look == ControlLook.Off ? 0.5f : 1)), room.Height);
        float caret = HasFocus && !isEmpty ? WidthOf(_block.Text, Caret + _composed.Length) : 0;
        _scroll = Math.Clamp(_scroll, Math.Max(0, caret - room.Width + CaretWidth), caret);

        float height = Size * 1.3f, top = room.Y + (room.Height - height) / 2, left = room.X - _scroll;
        painter.PushClip(room);
        if (HasFocus && _edit.SelectionStart != _edit.SelectionEnd)
        {
            float from = WidthOf(Text, _edit.SelectionStart), to = WidthOf(Text, _edit.SelectionEnd);
            painter.DrawBox(new Rect(left + from, top, to - from, height), Palette.Find("Progress").WithAlpha(0.4f * alpha));
        }
        painter.DrawText(_block, new Vector2(left, room.Y), alpha);
        if (_composed.Length > 0)
        {
            float from = WidthOf(_block.Text, Caret);
            painter.DrawBox(new Rect(left + from, top + height - 2, caret - from, 3), Colour.WithAlpha(alpha));
        }
        if (HasFocus && (Clock.RealSeconds - _caretSince) % 1 < 0.6) painter.DrawBox(new Rect(left + caret, top, CaretWidth, height), Colour.WithAlpha(alpha));
        painter.Pop();
        if (HasFocus) TellPlace(caret - _scroll + Margin);
    }

    private bool UseClipboard(string key)
    {
        switch (key)
        {
            case "A":
                _edit.SelectAll();
                return true;
            case "C" or "X" when SelectedText != "":
                InputQueue.WriteClipboard(SelectedText);
                if (key == "X") Change(_edit.Insert(""));
                return true;
            case "V":
                Change(_edit.Insert(InputQueue.ReadClipboard()));
                return true;
            default:
                return false;
        }
    }

    private void Change(bool isChanged)
    {
        if (isChanged && LifeStage != LifeStage.Made) OnChange.Invoke(Text);
    }

    private int CharacterAt(PointerEvent e)
    {
        float x = e.PointIn(Shape).X - Shape.Rect.X - Margin + _scroll;
        _ruler.Size = Size;
        int at = 0;
        while (at < Text.Length)
        {
            int next = TextEdit.Next(Text, at);
            if (x < (WidthOf(Text, at) + WidthOf(Text, next)) / 2) break;
            at = next;
        }
        return at;
    }

    private float WidthOf(string text, int length)
    {
        if (length == 0) return 0;
        _ruler.Text = length == text.Length ? text : text[..length];
        return _ruler.Measure().X;
    }

    /// <summary>Tells the host where the caret is, so that the system's window for composing text opens beside it.</summary>
    private void TellPlace(float x)
    {
        if (Owner.GetAbove<Canvas>() is not { } canvas) return;
        var rect = Shape.Rect;
        var from = canvas.ToPixel(Shape.ToWorld(new Vector3(rect.X + x, rect.Bottom, 0)));
        var to = canvas.ToPixel(Shape.ToWorld(new Vector3(rect.X + x + CaretWidth, rect.Y, 0)));
        InputQueue.TextArea = Rect.Between(from, to);
    }
}
