namespace Stellan.Beta;

/// <summary>
/// Explains a sign in a short sentence when the pointer rests on it. The tip doesn't catch input, so that everything below it can be
/// pressed as usual.
/// </summary>
public sealed class Tip : Component
{
    /// <summary>Text key of the sentence.</summary>
    [Authored(Required = true), TextKey] public string textKey;

    /// <summary>Whether the tip is also shown once without the pointer, when the player sees the sign for the first time.</summary>
    [Authored] public bool introduces;

    public RectShape Shape => (RectShape)Transform;

    /// <summary>Real time in seconds at which the sign appeared.</summary>
    public double ShownSince { get; internal set; }

    protected override void OnEnable()
    {
        ShownSince = Clock.RealSeconds;
        if (introduces) TipNews.Add(this);
    }

    protected override void OnDisable() => TipNews.Remove(this);
}
