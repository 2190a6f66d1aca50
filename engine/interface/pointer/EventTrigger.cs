namespace Engine;

/// <summary>Raises an event for each thing the pointer does to its object. Those without a listener go on to the objects above.</summary>
public sealed class EventTrigger : Component, IClickHandler, IPressHandler, IHoverHandler, IDragHandler
{
    [Authored]
    public BindableEvent OnClick { get; } = new();

    [Authored]
    public BindableEvent OnPress { get; } = new();

    [Authored]
    public BindableEvent OnRelease { get; } = new();

    [Authored]
    public BindableEvent OnEnter { get; } = new();

    [Authored]
    public BindableEvent OnExit { get; } = new();

    [Authored]
    public BindableEvent OnBeginDrag { get; } = new();

    [Authored]
    public BindableEvent OnDrag { get; } = new();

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
