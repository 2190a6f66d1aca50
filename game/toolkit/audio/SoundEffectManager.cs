using System.Numerics;
using Engine;

namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>Plays effects through agents that are used again. The same clip is not started twice within a short time.</summary>
public sealed class SoundEffectManager : AbstractAudioManager<SoundEffectManager, SoundEffectSettings>
{
    private const int MostIdleAgents = 10000;

    private readonly Stack<SoundEffectAgent> _pool = new(10);
    private readonly List<string> _overlapBuffer = [];

    static SoundEffectManager() => World.Resetting += Forget;

    /// <summary>Moves the agent of that number.</summary>
    public static event Action<int, Vector3, Quaternion>? AgentRepositionEvent;

    /// <summary>Ends the sound of the agent of that number.</summary>
    public static event Action<int>? AgentDisposeEvent;

    public bool AllowAgentFollowing => Settings.AllowAgentFollowing;

    /// <summary>False, and no agent, when the clip was started a moment ago.</summary>
    public bool Play(SoundEffectClient client, out int agentId)
    {
        agentId = 0;
        string name = client.SoundData.clip!.Name;
        if (_overlapBuffer.Contains(name)) return false;
        StartRoutine(Hold(name));
        var agent = Take();
        var place = AllowAgentFollowing ? client.Pivot : MasterAudioManager.Instance?.Pivot ?? Transform;
        (agent.Pivot.WorldPosition, agent.Pivot.WorldRotation) = (place.WorldPosition, place.WorldRotation);
        agent.Client = client;
        agent.Play(client.SoundData);
        agentId = agent.Owner.Number;
        return true;
    }

    /// <summary>Takes the agent back.</summary>
    public void Stop(SoundEffectAgent agent)
    {
        if (agent.Client == null) throw new InvalidOperationException($"{agent.Name} is back already");
        // The agent's next sound is none of this client's business.
        agent.Client.Forget();
        agent.Client = null;
        AgentRepositionEvent -= agent.Reposition;
        AgentDisposeEvent -= agent.Dispose;
        agent.Owner.ActiveSelf = false;
        if (_pool.Count < MostIdleAgents) _pool.Push(agent);
    }

    internal static void TellPlace(int agentId, Transform place) => AgentRepositionEvent?.Invoke(agentId, place.WorldPosition, place.WorldRotation);

    internal static void TellEnd(int agentId) => AgentDisposeEvent?.Invoke(agentId);

    protected override void OnEnd() => Forget();

    private static void Forget() => (AgentRepositionEvent, AgentDisposeEvent) = (null, null);

    private SoundEffectAgent Take()
    {
        if (!_pool.TryPop(out var agent)) agent = Settings.AgentTemplate.Copy(Owner);
        if (AllowAgentFollowing) AgentRepositionEvent += agent.Reposition;
        AgentDisposeEvent += agent.Dispose;
        agent.Owner.ActiveSelf = true;
        return agent;
    }

    private IEnumerator<Wait?> Hold(string name)
    {
        _overlapBuffer.Add(name);
        for (float time = 0; time < Settings.OverlapThreshold; time += Clock.Delta) yield return null;
        _overlapBuffer.Remove(name);
    }
}

/// <summary>One effect being heard. It goes back by itself at its end.</summary>
public sealed class SoundEffectAgent : Component
{
    /// <summary>What it is heard through.</summary>
    [Authored(Required = true)] public SoundSource? source;

    /// <summary>Whose sound it plays; null while it is idle.</summary>
    internal SoundEffectClient? Client { get; set; }

    public Transform Pivot => Transform;

    public void Play(AudioData data)
    {
        (source!.Clip, source.Loops) = (data.clip, data.isLoop);
        source.Play();
    }

    public void Stop()
    {
        source!.Stop();
        source.Clip = null;
    }

    /// <summary>Only for the agent whose object has that number.</summary>
    public void Reposition(int instanceId, Vector3 position, Quaternion rotation)
    {
        if (instanceId == Owner.Number) (Pivot.WorldPosition, Pivot.WorldRotation) = (position, rotation);
    }

    /// <summary>Only for the agent whose object has that number.</summary>
    public void Dispose(int instanceId)
    {
        if (instanceId != Owner.Number) return;
        Stop();
        SoundEffectManager.Instance?.Stop(this);
    }

    protected override void OnLateFrame()
    {
        if (!source!.IsPlaying) SoundEffectManager.Instance?.Stop(this);
    }
}

/// <summary>Plays an effect whenever its object is shown again, and at first too if it is told so.</summary>
public sealed class SoundEffectClient : Component
{
    /// <summary>Where it sounds from; its own place when left out.</summary>
    [Authored] public Transform? pivot;

    /// <summary>The effect.</summary>
    [Authored(Required = true)] public AudioData? soundData;

    /// <summary>Plays at the first showing too.</summary>
    [Authored] public bool playOnStart;

    private bool _isStarted;
    private bool _hasAgent;
    private int _agentId;

    public Transform Pivot => pivot ?? Transform;

    public AudioData SoundData => soundData!;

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

    private void Play() => _hasAgent = SoundEffectManager.Instance!.Play(this, out _agentId);
}
