namespace Engine;

/// <summary>
/// Raises an event for everything that the pointer does to its object. If an event has no listener, the objects above can handle the
/// action.
/// </summary>
public sealed class EventTrigger : Component, IClickHandler, IPressHandler, IHoverHandler, IDragHandler
{
    /// <summary>Raised when the pointer is pressed and released on the object.</summary>
    [Authored]
    public BindableEvent OnClick { get; } = new();

    /// <summary>Raised when the pointer is pressed on the object.</summary>
    [Authored]
    public BindableEvent OnPress { get; } = new();

    /// <summary>Raised when the pointer is released after a press on the object, wherever it is by then.</summary>
    [Authored]
    public BindableEvent OnRelease { get; } = new();

    /// <summary>Raised when the pointer moves onto the object.</summary>
    [Authored]
    public BindableEvent OnEnter { get; } = new();

    /// <summary>Raised when the pointer leaves the object.</summary>
    [Authored]
    public BindableEvent OnExit { get; } = new();

    /// <summary>Raised when a press moves on and becomes a drag.</summary>
    [Authored]
    public BindableEvent OnBeginDrag { get; } = new();

    /// <summary>Raised when the pointer moves during a drag.</summary>
    [Authored]
    public BindableEvent OnDrag { get; } = new();

    /// <summary>Raised when the drag ends.</summary>
    [Authored]
    public BindableEvent OnEndDrag { get; } = new();

    void IClickHandler.OnClick(PointerEvent e) => OnClick.Invoke();

    void IPressHandler.OnPress(PointerEvent e) => OnPress.Invoke();

    void IPressHandler.OnRelease(PointerEvent e) => OnRelease.Invoke();

    void IHoverHandler.OnEnter(PointerEvent e) => OnEnter.Invoke();

    void IHoverHandler.OnExit(PointerEvent e) => OnExit.Invoke();

    void IDragHandler.OnBeginDrag(PointerEvent e) => OnBeginDrag.Invoke();

    void IDragHandler.OnDrag(PointerEvent e) => OnDrag.Invoke();

    void IDragHandler.OnEndDrag(PointerEvent e) => OnEndDrag.Invoke();

    internal bool Listens(Type handler) =>
        handler == typeof(IClickHandler) ? OnClick.HasListeners
        : handler == typeof(IPressHandler) ? OnPress.HasListeners || OnRelease.HasListeners
        : handler == typeof(IDragHandler) ? OnBeginDrag.HasListeners || OnDrag.HasListeners || OnEndDrag.HasListeners
        : OnEnter.HasListeners || OnExit.HasListeners;
}
