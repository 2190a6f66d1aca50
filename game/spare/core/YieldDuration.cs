namespace Corvane.Halcyte.GameModes;

/// <summary>Waits a number of seconds in game time.</summary>
public sealed class YieldDuration(float duration) : ISequence
{
    private float _passed;

    public void Initialize() { }

    public void Update() => _passed += Clock.Delta;

    public bool IsDone() => duration > 0 && _passed >= duration;
}
