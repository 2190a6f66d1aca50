namespace Stellan.Beta;

/// <summary>Shows a mark on a way while something waits at its end: whoever stands before it sees none of that.</summary>
public abstract class WayMark : Component
{
    /// <summary>Shown while something waits there.</summary>
    [Authored(Required = true)] public SceneObject mark;

    private readonly Ticker _looks = new(0.5);

    protected abstract bool IsWaiting { get; }

    protected override void OnEnable() => _looks.Hurry();

    protected override void OnFrame()
    {
        if (_looks.Tick()) mark.ActiveSelf = IsWaiting;
    }
}
