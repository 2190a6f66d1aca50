namespace Stellan.Beta;

/// <summary>Calls actions of a template when an animation raises its events.</summary>
public sealed class AnimationEventHandler : Component
{
    public sealed class AnimationEventData
    {
        /// <summary>Text of the event in the animation.</summary>
        [Authored] public string eventName = "";

        /// <summary>Raised when the animation raises the event.</summary>
        [Authored] public BindableEvent onEvent { get; } = new();
    }

    /// <summary>The events and their actions. If a name occurs several times, the first entry counts.</summary>
    [Authored] public AnimationEventData[] data = [];

    public void AnimationEvent(string eventName) => Array.Find(data, d => d.eventName == eventName)?.onEvent.Invoke();
}
