namespace Stellan.Beta;

/// <summary>Says in a short sentence what its sign means, when the pointer rests there. It catches nothing: whatever lies below can be tapped as before.</summary>
public sealed class Tip : Component
{
    /// <summary>The sentence.</summary>
    [Authored(Required = true), TextKey] public string textKey;

    /// <summary>Its sign is new at some time: then it speaks once by itself.</summary>
    [Authored] public bool introduces;

    public RectShape Shape => (RectShape)Transform;

    /// <summary>In real seconds.</summary>
    public double ShownSince { get; private set; }

    protected override void OnEnable()
    {
        ShownSince = Clock.RealSeconds;
        if (introduces) TipNews.Add(this);
    }

    protected override void OnDisable() => TipNews.Remove(this);
}
