namespace Engine;

/// <summary>
/// Distributes keyboard input. A key is offered to the control with the focus first. Then Enter activates this control, and Tab moves the
/// focus. Escape is offered to the canvases, from the top one down, and Enter presses the page's main button. A key that none of these has
/// used is a shortcut.
/// </summary>
public static class Keyboard
{
    /// <summary>
    /// Raised for a key, pressed or released, that nothing else has used. Not raised while the player types in a text field.
    /// </summary>
    public static event Action<InputEvent>? Shortcut;

    public static Control? Focus { get; private set; }

    /// <summary>Whether the focus was moved by keyboard and so is shown by a frame.</summary>
    public static bool ShowsFocus { get; private set; }

    /// <summary>Acts like the back key: asks the canvases, from the top one down, until one reacts. Returns false if none does.</summary>
    public static bool GoBack()
    {
        for (int i = Canvas.All.Count - 1; i >= 0; i--)
        {
            if (i >= Canvas.All.Count) continue;
            var canvas = Canvas.All[i];
            try
            {
                if (canvas.Get<IBackHandler>() is { } handler && handler.OnBack()) return true;
            }
            catch (Exception e)
            {
                Log.Exception(e, canvas.ToString());
                return true;
            }
        }
        return false;
    }

    public static void SetFocus(Control? control, bool isShown)
    {
        ShowsFocus = isShown;
        if (Focus == control) return;
        var former = Focus;
        Focus = control;
        former?.OnFocusLost();
        if (Focus == control) control?.OnFocusGained();
    }

    internal static void Handle(in InputEvent input)
    {
        if (input.Kind is InputKind.Text or InputKind.EditingText)
        {
            Focus?.OnText(input);
            return;
        }
        bool isDown = input.Kind == InputKind.KeyDown;
        // A control that another page covers keeps the focus, but gets no keys. A text field then leaves only those to the page that can
        // answer it, so that the player can type on.
        bool isForPage = isDown && Focus != null && (!Focus.IsTypedInto || input.Key is "Return" or "Keypad Enter" or "Escape") && Pointer.FindPoint(Focus.Owner) == null;
        if (isDown && Focus is { } focus && !isForPage)
        {
            if (focus.OnKey(input)) return;
            // A button that has the focus from a click isn't clicked again by the next Enter.
            if (ShowsFocus && !focus.IsTypedInto && IsEnter(input))
            {
                Submit(focus);
                return;
            }
        }
        if (isDown && input.Key == "Tab")
        {
            MoveFocus((input.Modifiers & KeyModifiers.Shift) != 0);
            return;
        }
        if (Focus is { IsTypedInto: true } && !isForPage) return;
        if (isDown && input is { Key: "Escape", IsRepeat: false } && GoBack()) return;
        if (isDown && IsEnter(input) && FindAnswer() is { } answer)
        {
            Submit(answer);
            return;
        }
        Shortcut?.Invoke(input);
    }

    /// <summary>Takes the focus from its control if the press was beside it.</summary>
    internal static void FocusAfterPress(SceneObject? hit)
    {
        if (Focus is TextField { HoldsFocus: true, IsUsable: true }) return;
        for (var o = hit; o != null; o = o.Parent)
            if (o == Focus?.Owner) return;
        SetFocus(null, false);
    }

    internal static void Reset() => (Focus, ShowsFocus, Shortcut) = (null, false, null);

    private static bool IsEnter(in InputEvent input) => input is { Key: "Return" or "Keypad Enter" or "Space", IsRepeat: false };

    /// <summary>Activates a control that can be reached, unless a click there would be ignored because the player hasn't seen it yet.</summary>
    private static void Submit(Control control)
    {
        if (Pointer.HasOpenedPage || Pointer.IsUnread(Pointer.FindPoint(control.Owner)!.Value)) return;
        Pointer.EndDoubleClick();
        control.Submit();
    }

    /// <summary>Returns the topmost main button that the pointer can reach.</summary>
    private static Button? FindAnswer()
    {
        for (int i = Canvas.All.Count - 1; i >= 0; i--)
            if (Canvas.All[i].Owner.AllBelow<Button>(false).Find(static b => b is { IsAnswer: true, IsUsable: true } && Pointer.FindPoint(b.Owner) != null) is { } answer) return answer;
        return null;
    }

    /// <summary>Moves the focus to the next control that the pointer can reach, in the order of the tree.</summary>
    private static void MoveFocus(bool goesBack)
    {
        var stops = new List<Control>();
        foreach (var canvas in Canvas.All)
            if (canvas.Top == canvas)
                foreach (var control in canvas.Owner.AllBelow<Control>(false))
                    if (control is { TakesFocus: true, IsUsable: true } && Pointer.FindPoint(control.Owner) != null) stops.Add(control);
        if (stops.Count == 0) return;
        int at = Focus == null ? -1 : stops.IndexOf(Focus);
        int next = goesBack ? (at <= 0 ? stops.Count - 1 : at - 1) : (at + 1) % stops.Count;
        SetFocus(stops[next], true);
    }
}
