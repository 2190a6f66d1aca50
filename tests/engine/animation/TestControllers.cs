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
        Inside?.Invoke(text);
    }

    private void Land() => Heard.Add("landed");
}

internal static class TestControllers
{
    public static AnimationController Screen { get; } = new()
    {
        Id = "Screen",
        Parameters = [new() { Name = "Active Switch", IsLatched = true }],
        Layers =
        [
            new()
            {
                States =
                [
                    State("Closed", Clip(0, Fade("0")), To("Open", "Active Switch")),
                    State("Open", Clip(0, Fade("0.25: 1")), To("Close", "!Active Switch"), AtEndTo("Idle")),
                    State("Idle", null, To("Close", "!Active Switch")),
                    State("Close", Clip(0, [new() { At = 0.2f, Text = "Exit" }], Fade("0.2: 0")), To("Open", "Active Switch"), AtEndTo("Closed")),
                ],
            },
        ],
    };

    public static AnimationState State(string name, AnimationClip? clip, params AnimationTransition[] transitions) =>
        new() { Name = name, Clip = clip, Transitions = [.. transitions] };

    public static AnimationTransition To(string state, string when) => new() { To = state, When = when };

    public static AnimationTransition AtEndTo(string state) => new() { To = state, AtEnd = true };

    public static AnimationClip Clip(float length, params AnimationTrack[] tracks) => Clip(length, [], tracks);

    public static AnimationClip Clip(float length, AnimationEvent[] events, params AnimationTrack[] tracks) =>
        new() { Length = length, Events = [.. events], Tracks = [.. tracks] };

    public static AnimationTrack Fade(string keys) => new() { Member = "Alpha", Keys = keys };
}
