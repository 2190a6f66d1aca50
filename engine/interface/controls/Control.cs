namespace Engine;

/// <summary>The state that a control shows.</summary>
public enum ControlLook
{
    Idle,
    Pressed,
    Off,
}

/// <summary>
/// Base class of everything that is used with pointer and keyboard. A control gets the focus by a click or with Tab; Enter then activates
/// it.
/// </summary>
public abstract class Control : Graphic, IPressHandler
{
    /// <summary>Whether the control is enabled. If not, it can't be used and looks disabled.</summary>
    [Authored]
    public bool IsInteractable { get; set; } = true;

    /// <summary>Whether the control can be used now: it is enabled and visible, and no group above it is disabled.</summary>
    public bool IsUsable => IsInteractable && IsRunning && CanvasGroup.Allows(Owner);

    public bool IsPressed { get; private set; }

    public bool HasFocus => Keyboard.Focus == this;

    /// <summary>The state that was drawn last.</summary>
    internal ControlLook Look { get; private protected set; }

    /// <summary>Whether Tab can move the focus to this control.</summary>
    protected internal virtual bool TakesFocus => true;

    /// <summary>Whether all keys are used for typing while the control has the focus.</summary>
    protected internal virtual bool IsTypedInto => false;

    /// <summary>Whether its children move down while it is pressed.</summary>
    protected internal virtual bool MovesContent => false;

    void IPressHandler.OnPress(PointerEvent e)
    {
        if (!IsUsable) return;
        IsPressed = true;
        if (TakesFocus) Keyboard.SetFocus(this, false);
        OnPressed(e);
    }

    void IPressHandler.OnRelease(PointerEvent e)
    {
        if (!IsPressed) return;
        IsPressed = false;
        OnReleased(e);
    }

    /// <summary>Activates the control, as Enter does while it has the focus.</summary>
    public virtual void Submit() { }

    protected virtual void OnPressed(PointerEvent e) { }

    protected virtual void OnReleased(PointerEvent e) { }

    protected internal virtual void OnFocusGained() { }

    protected internal virtual void OnFocusLost() { }

    /// <summary>Called for each key while the control has the focus. Returns true if the control has used the key.</summary>
    protected internal virtual bool OnKey(in InputEvent key) => false;

    /// <summary>Called for typed text while the control has the focus.</summary>
    protected internal virtual void OnText(in InputEvent text) { }

    protected internal override void Draw(Painter painter, in Rect area, float alpha) { }

    protected override void OnDisable()
    {
        IsPressed = false;
        if (HasFocus) Keyboard.SetFocus(null, false);
    }

    /// <summary>Called in each drawing pass before anything of the object is drawn.</summary>
    internal virtual void UpdateLook(bool isAllowed) =>
        Look = !isAllowed || !IsInteractable ? ControlLook.Off : IsPressed ? ControlLook.Pressed : ControlLook.Idle;
}
