namespace Engine;

/// <summary>What moves in how many seconds, and what is called meanwhile.</summary>
public sealed class AnimationClip : Asset
{
    private float _length;

    /// <summary>Seconds. Left out, the clip ends with its last key or event.</summary>
    [Authored(Min = 0)]
    public float Length
    {
        get => _length > 0 ? _length : _length = FindLength();
        set => _length = value;
    }

    /// <summary>Starts again at its end.</summary>
    [Authored]
    public bool Loops { get; set; }

    /// <summary>What moves: one element each.</summary>
    [Authored]
    public List<AnimationTrack> Tracks { get; set; } = [];

    /// <summary>Raised in the order of their times, also without a picture.</summary>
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

/// <summary>A call to the components on the animator's own object that have the method.</summary>
public sealed class AnimationEvent
{
    internal const string UsualMethod = "AnimationEvent";

    /// <summary>Seconds from the clip's beginning.</summary>
    [Authored(Min = 0)]
    public float At { get; set; }

    /// <summary>A method with one text or nothing.</summary>
    [Authored]
    public string Method { get; set; } = UsualMethod;

    /// <summary>What the method is given.</summary>
    [Authored]
    public string Text { get; set; } = "";
}
