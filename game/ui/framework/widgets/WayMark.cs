namespace Stellan.Beta;

/// <summary>Shows a mark on a way while something waits at its end: whoever stands before it sees none of that.</summary>
public abstract class WayMark : Component
{
    private const float SecondsBetweenLooks = 0.5f;

    /// <summary>Shown while something waits there.</summary>
    [Authored(Required = true)] public SceneObject mark;

    private float _secondsToLook;

    protected abstract bool IsWaiting { get; }

    protected override void OnEnable() => _secondsToLook = 0;

    protected override void OnFrame()
    {
        if ((_secondsToLook -= Clock.RealDelta) > 0) return;
        _secondsToLook = SecondsBetweenLooks;
        mark.ActiveSelf = IsWaiting;
    }
}
