namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>Plays an effect each time its object becomes visible; the first time only with playOnStart.</summary>
public sealed class SoundEffectClient : Component
{
    /// <summary>Position of the effect; the object's own when left out.</summary>
    [Authored] public Transform? pivot;

    /// <summary>Effect to play.</summary>
    [Authored(Required = true)] public AudioData soundData;

    /// <summary>Whether the effect is also played the first time.</summary>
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
