namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>Plays all sounds of the interface through one source, so that a new sound ends the previous one.</summary>
public sealed class UISoundManager : AbstractAudioManager<UISoundManager, UISoundSettings>
{
    /// <summary>Source through which the sounds are played.</summary>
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
    /// <summary>Sound to play; none when left out.</summary>
    [Authored] public AudioData? onClickSound;

    /// <summary>Plays a sound, waiting for the manager if there is none yet. Other events can call this method, too.</summary>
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
