namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>Plays an effect whenever its object is shown again, and at first too if it is told so.</summary>
public sealed class SoundEffectClient : Component
{
    /// <summary>Where it sounds from; its own place when left out.</summary>
    [Authored] public Transform? pivot;

    /// <summary>What is heard when the object appears.</summary>
    [Authored(Required = true)] public AudioData soundData;

    /// <summary>Plays at the first showing too.</summary>
    [Authored] public bool playOnStart;

    private bool _isStarted;
    private bool _hasAgent;
    private int _agentId;

    public Transform Pivot => pivot ?? Transform;

    public AudioData SoundData => soundData;

    protected override void OnEnable()
    {
        if (_isStarted) Play();
    }

    protected override void OnStart()
    {
        _isStarted = true;
        if (playOnStart) Play();
    }

    protected override void OnLateFrame()
    {
        if (_hasAgent && SoundEffectManager.Instance is { AllowAgentFollowing: true }) SoundEffectManager.TellPlace(_agentId, Pivot);
    }

    protected override void OnDisable()
    {
        if (_hasAgent) SoundEffectManager.TellEnd(_agentId);
        Forget();
    }

    internal void Forget() => (_hasAgent, _agentId) = (false, 0);

    private void Play() => _hasAgent = SoundEffectManager.Instance is { } manager && manager.Play(this, out _agentId);
}
