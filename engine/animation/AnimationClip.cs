namespace Engine;

/// <summary>An animation: tracks that move values over some seconds, and events that call methods at set times.</summary>
public sealed class AnimationClip : Asset
{
    private float _length;

    /// <summary>Length in seconds. When left out, the clip ends with its last key or event.</summary>
    [Authored(Min = 0)]
    public float Length
    {
        get => _length > 0 ? _length : _length = FindLength();
        set => _length = value;
    }

    /// <summary>Whether the clip starts again at its end.</summary>
    [Authored]
    public bool Loops { get; set; }

    /// <summary>Tracks, each of which moves one value.</summary>
    [Authored]
    public List<AnimationTrack> Tracks { get; set; } = [];

    /// <summary>Method calls at set times of the clip. They happen in the order of their times, even when nothing is drawn.</summary>
    [Authored]
    public List<AnimationEvent> Events { get; set; } = [];

    private float FindLength()
    {
        float length = 0;
        foreach (var track in Tracks) length = Math.Max(length, track.End);
        foreach (var e in Events) length = Math.Max(length, e.At);
        return length;
    }
}

/// <summary>Calls a method at a set time of a clip, on every component of the animator's own object that has the method.</summary>
public sealed class AnimationEvent
{
    internal const string UsualMethod = "AnimationEvent";

    /// <summary>Seconds from the clip's beginning.</summary>
    [Authored(Min = 0)]
    public float At { get; set; }

    /// <summary>Name of a method that takes one text or no argument.</summary>
    [Authored]
    public string Method { get; set; } = UsualMethod;

    /// <summary>Text that is passed to the method.</summary>
    [Authored]
    public string Text { get; set; } = "";
}
