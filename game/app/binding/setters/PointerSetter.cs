namespace Stellan.DataBind;

/// <summary>
/// Runs the bound action when the player taps, presses or holds. On a button's object the button says what a click is:
/// none while it is switched off, and one by the keyboard counts too.
/// </summary>
public sealed class PointerSetter : AbstractSetter, IClickHandler, IPressHandler
{
    public enum PointerType
    {
        OnPointerClick = 0,
        OnPointerDown = 1,
        OnPointerUp = 2,

        /// <summary>Every frame while it is held.</summary>
        OnPointerPress = 3,
    }

    /// <summary>What runs the action.</summary>
    [Authored] public PointerType pointerType;

    private Action? _action;
    private Button? _button;
    private bool _isPressed;

    protected override void OnCreate()
    {
        _button = Get<Button>();
        _button?.OnClick.Add(() => OnPointerClick(null));
        base.OnCreate();
    }

    /// <summary>Guides call it without an event to press the button they point at.</summary>
    public void OnPointerClick(PointerEvent? e)
    {
        if (pointerType == PointerType.OnPointerClick) _action?.Invoke();
    }

    void IClickHandler.OnClick(PointerEvent e)
    {
        if (_button == null) OnPointerClick(e);
    }

    void IPressHandler.OnPress(PointerEvent e)
    {
        _isPressed = true;
        if (pointerType == PointerType.OnPointerDown) _action?.Invoke();
    }

    void IPressHandler.OnRelease(PointerEvent e)
    {
        _isPressed = false;
        if (pointerType == PointerType.OnPointerUp) _action?.Invoke();
    }

    protected override void OnFrame()
    {
        if (_isPressed && pointerType == PointerType.OnPointerPress) _action?.Invoke();
    }

    /// <summary>A finger that is down when the view goes away no longer presses.</summary>
    protected override void OnDisable()
    {
        if (_isPressed && pointerType == PointerType.OnPointerUp) _action?.Invoke();
        _isPressed = false;
    }

    protected override void OnValueChanged(object? from, object? to) => _action = to as Action;
}
