namespace Engine;

/// <summary>Raises an event for each thing the pointer does to its object. Those without a listener go on to the objects above.</summary>
public sealed class EventTrigger : Component, IClickHandler, IPressHandler, IHoverHandler, IDragHandler
{
    /// <summary>Pressed and released here.</summary>
    [Authored]
    public BindableEvent OnClick { get; } = new();

    /// <summary>The pointer went down on the object.</summary>
    [Authored]
    public BindableEvent OnPress { get; } = new();

    /// <summary>Let go after a press, wherever the pointer is by then.</summary>
    [Authored]
    public BindableEvent OnRelease { get; } = new();

    /// <summary>The pointer came over it.</summary>
    [Authored]
    public BindableEvent OnEnter { get; } = new();

    /// <summary>The pointer left it.</summary>
    [Authored]
    public BindableEvent OnExit { get; } = new();

    /// <summary>A press moved on and became a drag.</summary>
    [Authored]
    public BindableEvent OnBeginDrag { get; } = new();

    /// <summary>The pointer moved while it was held down on the object.</summary>
    [Authored]
    public BindableEvent OnDrag { get; } = new();

    /// <summary>The drag was let go.</summary>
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
