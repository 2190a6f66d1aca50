namespace Stellan.DataBind;

/// <summary>
/// Runs the bound action when the player clicks, presses or holds the object. If the object has a button, the button decides what a click
/// is: a disabled button has none, and the keyboard can click it too.
/// </summary>
public sealed class PointerSetter : AbstractSetter, IClickHandler, IPressHandler
{
    public enum PointerType
    {
        OnPointerClick = 0,
        OnPointerDown = 1,
        OnPointerUp = 2,

        /// <summary>Runs the action in every frame while the object is pressed.</summary>
        OnPointerPress = 3,
    }

    /// <summary>What the player has to do to run the action.</summary>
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

    /// <summary>Runs the action of a click. Guides call it without an event to press the button that they point at.</summary>
    public void OnPointerClick(PointerEvent? e)
    {
        // While a page closes, clicks are meant for what lies behind it.
        if (pointerType != PointerType.OnPointerClick || Owner.GetAbove<AbstractUICanvas>() is { IsFadingOut: true }) return;
        _action?.Invoke();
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

    void IPressHandler.OnRelease(PointerEvent e) => Release();

    protected override void OnFrame()
    {
        if (_isPressed && pointerType == PointerType.OnPointerPress) _action?.Invoke();
    }

    /// <summary>Ends a press that is still held when the object is hidden.</summary>
    protected override void OnDisable() => Release();

    protected override void OnValueChanged(object? from, object? to) => _action = to as Action;

    private void Release()
    {
        // An object that was hidden during the press is told of the release as well.
        if (!_isPressed) return;
        _isPressed = false;
        if (pointerType == PointerType.OnPointerUp) _action?.Invoke();
    }
}
