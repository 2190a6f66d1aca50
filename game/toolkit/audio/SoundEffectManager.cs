namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>Plays sound effects through pooled agents. The same clip isn't started twice within a short time.</summary>
public sealed class SoundEffectManager : AbstractAudioManager<SoundEffectManager, SoundEffectSettings>
{
    private const int MostIdleAgents = 10000;

    private readonly Stack<SoundEffectAgent> _pool = new(10);
    private readonly List<string> _overlapBuffer = [];

    static SoundEffectManager() => World.Resetting += Forget;

    /// <summary>Raised to move the agent with the given number.</summary>
    public static event Action<int, Vector3, Quaternion>? AgentRepositionEvent;

    /// <summary>Raised to stop the agent with the given number.</summary>
    public static event Action<int>? AgentDisposeEvent;

    public bool AllowAgentFollowing => Settings.AllowAgentFollowing;

    /// <summary>Plays a client's effect. Returns false and no agent if the clip was started a moment ago.</summary>
    public bool Play(SoundEffectClient client, out int agentId)
    {
        var agent = Start(client.SoundData, 1, 1, client);
        agentId = agent?.Owner.Number ?? 0;
        return agent != null;
    }

    /// <summary>Plays an effect without a position. Returns false if the clip was started a moment ago.</summary>
    public bool Play(AudioData data, float pitch = 1, float volume = 1) => Start(data, pitch, volume, null) != null;

    /// <summary>Returns an agent to the pool.</summary>
    public void Stop(SoundEffectAgent agent)
    {
        if (!agent.IsTaken) throw new InvalidOperationException($"{agent.Name} is back already");
        // The agent's next sound won't belong to this client.
        agent.Client?.Forget();
        (agent.Client, agent.IsTaken) = (null, false);
        AgentRepositionEvent -= agent.Reposition;
        AgentDisposeEvent -= agent.Dispose;
        agent.Owner.ActiveSelf = false;
        if (_pool.Count < MostIdleAgents) _pool.Push(agent);
    }

    internal static void TellPlace(int agentId, Transform place) => AgentRepositionEvent?.Invoke(agentId, place.WorldPosition, place.WorldRotation);

    internal static void TellEnd(int agentId) => AgentDisposeEvent?.Invoke(agentId);

    protected override void OnEnd() => Forget();

    private static void Forget() => (AgentRepositionEvent, AgentDisposeEvent) = (null, null);

    private SoundEffectAgent? Start(AudioData data, float pitch, float volume, SoundEffectClient? client)
    {
        string name = data.clip.Name;
        if (_overlapBuffer.Contains(name)) return null;
        StartRoutine(Hold(name, Math.Max(Settings.OverlapThreshold, data.rest)));
        var agent = Take();
        var place = AllowAgentFollowing && client != null ? client.Pivot : MasterAudioManager.Instance?.Pivot ?? Transform;
        (agent.Pivot.WorldPosition, agent.Pivot.WorldRotation) = (place.WorldPosition, place.WorldRotation);
        (agent.Client, agent.IsTaken) = (client, true);
        agent.Play(data, pitch, volume);
        return agent;
    }

    private SoundEffectAgent Take()
    {
        if (!_pool.TryPop(out var agent)) agent = Settings.AgentTemplate.Copy(Owner);
        if (AllowAgentFollowing) AgentRepositionEvent += agent.Reposition;
        AgentDisposeEvent += agent.Dispose;
        agent.Owner.ActiveSelf = true;
        return agent;
    }

    private IEnumerator<Wait?> Hold(string name, float seconds)
    {
        _overlapBuffer.Add(name);
        try
        {
            for (float time = 0; time < seconds; time += Clock.Delta) yield return null;
        }
        finally
        {
            _overlapBuffer.Remove(name);
        }
    }
}
