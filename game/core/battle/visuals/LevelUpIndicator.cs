namespace Corvane.Halcyte.Components.Characters;

/// <summary>Plays an effect on a fighter once for each new level.</summary>
public sealed class CharacterGameObjectLevelUpIndicator : Component
{
    /// <summary>Seconds between two effects.</summary>
    [Authored] public float overlabInterval;

    /// <summary>Effect under the fighter.</summary>
    [Authored(Required = true)] public CharacterGameObjectLevelUpIndicatorBaseEffect baseEffect;

    /// <summary>Effect over the fighter.</summary>
    [Authored(Required = true)] public CharacterGameObjectLevelUpIndicatorOverlabEffect overlabEffect;

    private float _delta;
    private int _amount;

    public void Play(int amountToAdd)
    {
        // Levels taken back owe nothing: the next level gained shows at once.
        _amount = Math.Max(0, _amount + amountToAdd);
        if (_amount == 0) _delta = overlabInterval;
    }

    public void Stop() => _amount = 0;

    protected override void OnStart()
    {
        baseEffect.Owner.ActiveSelf = overlabEffect.Owner.ActiveSelf = false;
        _delta = overlabInterval;
    }

    protected override void OnFrame()
    {
        _delta += Clock.Delta;
        if (_amount < 1 || _delta < overlabInterval) return;
        baseEffect.Play();
        overlabEffect.Play();
        _delta = 0;
        _amount--;
    }
}

public abstract class LevelUpEffect : Component, IParticleListener
{
    /// <summary>Raised when the effect begins to play.</summary>
    [Authored] public BindableEvent onPlayEvent { get; } = new();

    public void Play()
    {
        Owner.ActiveSelf = true;
        onPlayEvent.Invoke();
    }

    public void OnParticlesStopped(ParticleSystem system) => Owner.ActiveSelf = false;
}

public sealed class CharacterGameObjectLevelUpIndicatorBaseEffect : LevelUpEffect;

public sealed class CharacterGameObjectLevelUpIndicatorOverlabEffect : LevelUpEffect;
