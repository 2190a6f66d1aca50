namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>Base of the managers of the audio channels. There is one manager of each type: later ones destroy their objects.</summary>
public abstract class AbstractAudioManager<TManager, TSettings> : Component
    where TManager : AbstractAudioManager<TManager, TSettings>
    where TSettings : AbstractChannelSettings
{
    /// <summary>Settings of the channel, such as its volume.</summary>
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

    /// <summary>Called when the channel's active manager is destroyed.</summary>
    protected virtual void OnEnd() { }
}

public sealed class MasterAudioManager : AbstractAudioManager<MasterAudioManager, MasterAudioSettings>
{
    public Transform Pivot => Transform;
}
