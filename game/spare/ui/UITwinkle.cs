namespace Stellan.Beta;

/// <summary>Lets something twinkle now and then.</summary>
public sealed class UITwinkle : Component
{
    private const float ShortestPause = 0.5f;
    private const float LongestPause = 2;

    /// <summary>The one on the same object when left out.</summary>
    [Authored] public Animator? animator;

    /// <summary>How likely it twinkles after each pause.</summary>
    [Authored(Min = 0, Max = 1)] public float probability = 0.5f;

    private float _time;
    private float _timer;

    protected override void OnReset() => animator ??= Get<Animator>();

    protected override void OnStart() => _time = Chance.Float(ShortestPause, LongestPause);

    protected override void OnFrame()
    {
        _timer += Clock.Delta;
        if (_timer < _time) return;
        _timer -= _time;
        if (Chance.Float(0, 1) < probability) animator!.SetTrigger("Twinkle Trigger");
        _time = Chance.Float(ShortestPause, LongestPause);
    }
}
