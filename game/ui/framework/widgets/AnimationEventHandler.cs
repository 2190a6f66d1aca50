namespace Stellan.Beta;

/// <summary>Binds the events of an animation to what a template wants to happen.</summary>
public sealed class AnimationEventHandler : Component
{
    public sealed class AnimationEventData
    {
        /// <summary>The event's text in the animation.</summary>
        [Authored] public string eventName = "";

        /// <summary>What happens then.</summary>
        [Authored] public BindableEvent onEvent { get; } = new();
    }

    /// <summary>The first entry of a name counts.</summary>
    [Authored] public AnimationEventData[] data = [];

    public void AnimationEvent(string eventName) => Array.Find(data, d => d.eventName == eventName)?.onEvent.Invoke();
}
