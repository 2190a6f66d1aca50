namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>The one manager of a channel: the first made stays, later ones destroy their objects.</summary>
public abstract class AbstractAudioManager<TManager, TSettings> : Component
    where TManager : AbstractAudioManager<TManager, TSettings>
    where TSettings : AbstractChannelSettings
{
    /// <summary>How loud the channel is, and how many sounds it plays at once.</summary>
    [Authored(Required = true)] public TSettings settings;

    static AbstractAudioManager() => World.Resetting += static () => Instance = null;

    public static TManager? Instance { get; private set; }

    public static bool IsReady => Instance != null;

    public TSettings Settings => settings;

    protected sealed override void OnCreate()
    {
        if (Instance == null) Instance = (TManager)this;
        else Owner.Destroy();
    }

    protected sealed override void OnStart()
    {
        if (Instance == this) Settings.Initialize();
    }

    protected sealed override void OnDestroy()
    {
        if (Instance != this) return;
        Instance = null;
        OnEnd();
    }

    /// <summary>The channel's own manager has ended.</summary>
    protected virtual void OnEnd() { }
}

public sealed class MasterAudioManager : AbstractAudioManager<MasterAudioManager, MasterAudioSettings>
{
    public Transform Pivot => Transform;
}
