namespace Stellan.Beta;

/// <summary>Plays a twinkling animation at random intervals.</summary>
public sealed class UITwinkle : Component
{
    private const float ShortestPause = 0.5f;
    private const float LongestPause = 2;

    /// <summary>The animator. If it is left out, the one on the same object is used.</summary>
    [Authored] public Animator? animator;

    /// <summary>Probability of the animation after each interval, from 0 to 1.</summary>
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
