namespace Engine;

/// <summary>Raises its event at a click. Two clicks within one frame count as one.</summary>
public sealed class Button : Control, IClickHandler
{
    private long _lastFrame = -1;

    /// <summary>Clicked, by pointer, keyboard or <see cref="Control.Submit"/>.</summary>
    [Authored]
    public BindableEvent OnClick { get; } = new();

    /// <summary>The one thing to do on its page: Enter and Space press it, unless Tab has chosen something else.</summary>
    [Authored]
    public bool IsAnswer { get; set; }

    protected internal override bool MovesContent => true;

    void IClickHandler.OnClick(PointerEvent e) => Submit();

    /// <summary>As a click of the player: nothing happens while it can't be used. To click it all the same, invoke the event.</summary>
    public override void Submit()
    {
        if (!IsUsable || _lastFrame == Clock.Frame) return;
        _lastFrame = Clock.Frame;
        OnClick.Invoke();
    }
}
