namespace Corvane.EngineTools.AnimatorHelper;

/// <summary>Invokes events for the events of an animation.</summary>
public sealed class AnimationEventListener : Component
{
    /// <summary>Events by the text of the animation's event. If a text occurs twice, only the first entry is used.</summary>
    [Authored] public AnimationEventData[] data = [];

    public void InvokeAnimationEvent(string id) => Array.Find(data, d => d.id == id)?.callback.Invoke();
}

public sealed class AnimationEventData
{
    /// <summary>Text of the animation's event.</summary>
    [Authored] public string id = "";

    /// <summary>Raised when the animation reaches the event.</summary>
    [Authored] public BindableEvent callback { get; } = new();
}
