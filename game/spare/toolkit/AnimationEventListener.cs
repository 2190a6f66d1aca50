namespace Corvane.EngineTools.AnimatorHelper;

/// <summary>Calls what is wired to an animation's event.</summary>
public sealed class AnimationEventListener : Component
{
    /// <summary>By the event's text; the first counts.</summary>
    [Authored] public AnimationEventData[] data = [];

    public void InvokeAnimationEvent(string id) => Array.Find(data, d => d.id == id)?.callback.Invoke();
}

public sealed class AnimationEventData
{
    /// <summary>The event's text.</summary>
    [Authored] public string id = "";

    /// <summary>The event came.</summary>
    [Authored] public BindableEvent callback { get; } = new();
}
