namespace Engine;

/// <summary>How a control shows what it does.</summary>
public enum ControlLook
{
    Idle,
    Pressed,
    Off,
}

/// <summary>
/// Something to be used with pointer and keyboard. It has the focus after a click or when Tab reaches it; Enter then
/// uses it.
/// </summary>
public abstract class Control : Graphic, IPressHandler
{
    /// <summary>Off: it can't be used, and looks so.</summary>
    [Authored]
    public bool IsInteractable { get; set; } = true;

    /// <summary>Interactable, visible, and no group above it is switched off.</summary>
    public bool IsUsable => IsInteractable && IsRunning && CanvasGroup.Allows(Owner);

    public bool IsPressed { get; private set; }

    public bool HasFocus => Keyboard.Focus == this;

    /// <summary>As it was last drawn.</summary>
    internal ControlLook Look { get; private protected set; }

    /// <summary>Whether Tab stops here.</summary>
    protected internal virtual bool TakesFocus => true;

    /// <summary>Whether all keys are for typing while it has the focus.</summary>
    protected internal virtual bool IsTypedInto => false;

    /// <summary>Whether its children follow a pressed face downwards.</summary>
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

    /// <summary>What Enter does while it has the focus.</summary>
    public virtual void Submit() { }

    protected virtual void OnPressed(PointerEvent e) { }

    protected virtual void OnReleased(PointerEvent e) { }

    protected internal virtual void OnFocusGained() { }

    protected internal virtual void OnFocusLost() { }

    /// <summary>A key while it has the focus; true when it was for this control.</summary>
    protected internal virtual bool OnKey(in InputEvent key) => false;

    /// <summary>Typed text while it has the focus.</summary>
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
