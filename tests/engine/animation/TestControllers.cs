/*
 * Supplies the components and builders that the animation tests share. Panel has properties that
 * tracks move by name, Listener collects events in the order they come, and TestControllers makes
 * states, transitions, clips and tracks from a few values.
 */
namespace Engine.Tests.Animation;

/// <summary>Something that clips can fade.</summary>
internal sealed class Panel : Component
{
    public float Alpha { get; set; } = 1;
    public int Count { get; set; }
    public string Text { get; set; } = "authored";
}

internal sealed class Listener : Component
{
    public List<string> Heard = [];
    public Action<string>? Inside;

    public void AnimationEvent(string text)
    {
        Heard.Add(text);
        // The text is recorded first, so a handler that throws doesn't lose it.
        Inside?.Invoke(text);
    }

    /// <summary>
    /// Reached by name through an event's Method although it is private; it doesn't run Inside.
    /// </summary>
    private void Land() => Heard.Add("landed");
}

internal static class TestControllers
{
    public static AnimationState State(string name, AnimationClip? clip, params AnimationTransition[] transitions) =>
        new() { Name = name, Clip = clip, Transitions = [.. transitions] };

    public static AnimationTransition To(string state, string when) => new() { To = state, When = when };

    public static AnimationTransition AtEndTo(string state) => new() { To = state, AtEnd = true };

    public static AnimationClip Clip(float length, params AnimationTrack[] tracks) => Clip(length, [], tracks);

    public static AnimationClip Clip(float length, AnimationEvent[] events, params AnimationTrack[] tracks) =>
        new() { Length = length, Events = [.. events], Tracks = [.. tracks] };

    public static AnimationTrack Fade(string keys) => new() { Member = "Alpha", Keys = keys };
}
