namespace Stellan.Beta;

/// <summary>Shows a mark on the way to another place while something waits there, because the player can't see it from here.</summary>
public abstract class WayMark : Component
{
    /// <summary>Shown while something waits at the other place.</summary>
    [Authored(Required = true)] public SceneObject mark;

    private readonly Ticker _looks = new(0.5);

    protected abstract bool IsWaiting { get; }

    protected override void OnEnable() => _looks.Hurry();

    protected override void OnFrame()
    {
        if (_looks.Tick()) mark.ActiveSelf = IsWaiting;
    }
}
