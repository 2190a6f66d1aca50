namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>Plays all sounds of the interface through one source, so that a new one cuts off the last.</summary>
public sealed class UISoundManager : AbstractAudioManager<UISoundManager, UISoundSettings>
{
    /// <summary>What they are heard through.</summary>
    [Authored(Required = true)] public SoundSource source;

    public void Play(AudioData data)
    {
        (source.Clip, source.Volume) = (data.clip, data.volume);
        source.Play();
    }
}

/// <summary>Plays a sound when its object is clicked.</summary>
public sealed class UISoundClient : Component, IClickHandler
{
    /// <summary>What is heard when the object is clicked; nothing when left out.</summary>
    [Authored] public AudioData? onClickSound;

    /// <summary>Waits for the manager when there is none yet, as long as it is shown. Other events can be wired to it too.</summary>
    public void Invoke(AudioData data)
    {
        if (UISoundManager.Instance is { } manager) manager.Play(data);
        else if (IsRunning) StartRoutine(PlayWhenReady(data));
    }

    void IClickHandler.OnClick(PointerEvent e)
    {
        if (onClickSound != null) Invoke(onClickSound);
    }

    private static IEnumerator<Wait?> PlayWhenReady(AudioData data)
    {
        while (!UISoundManager.IsReady) yield return null;
        UISoundManager.Instance!.Play(data);
    }
}
