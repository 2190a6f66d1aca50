namespace Engine;

/// <summary>Raises its event at a click. Two clicks within one frame count as one.</summary>
public sealed class Button : Control, IClickHandler
{
    private long _lastFrame = -1;

    /// <summary>Raised when the button is clicked by pointer, keyboard or <see cref="Control.Submit"/>.</summary>
    [Authored]
    public BindableEvent OnClick { get; } = new();

    /// <summary>
    /// Whether this is the main button of its page. Enter and Space press it, unless another control was chosen with Tab.
    /// </summary>
    [Authored]
    public bool IsAnswer { get; set; }

    protected internal override bool MovesContent => true;

    void IClickHandler.OnClick(PointerEvent e) => Submit();

    /// <summary>
    /// Clicks the button as the player does, so nothing happens while it can't be used. To click it anyway, invoke <see cref="OnClick"/>.
    /// </summary>
    public override void Submit()
    {
        if (!IsUsable || _lastFrame == Clock.Frame) return;
        _lastFrame = Clock.Frame;
        OnClick.Invoke();
    }
}
