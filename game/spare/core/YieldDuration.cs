namespace Corvane.Halcyte.GameModes;

/// <summary>Waits some game seconds.</summary>
public sealed class YieldDuration(float duration) : ISequence
{
    private float _passed;

    public void Initialize() { }

    public void Update() => _passed += Clock.Delta;

    public bool IsDone() => duration > 0 && _passed >= duration;
}
