namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>Plays a track while its object is shown.</summary>
public sealed class MusicClient : Component
{
    /// <summary>What is heard while the object is shown.</summary>
    [Authored(Required = true)] public AudioData track;

    /// <summary>How fast it comes and goes: part of the full volume a second; 0 is at once.</summary>
    [Authored] public float crossFadeSpeed;

    /// <summary>Begins when the object is shown.</summary>
    [Authored] public bool playOnEnable;

    /// <summary>Ends when the object is hidden.</summary>
    [Authored] public bool stopOnDisable;

    protected override void OnEnable()
    {
        if (!playOnEnable) return;
        if (MusicManager.Instance is { } manager) manager.Play(track, crossFadeSpeed);
        else StartRoutine(PlayWhenReady());
    }

    protected override void OnDisable()
    {
        if (stopOnDisable) MusicManager.Instance?.Stop(track, crossFadeSpeed);
    }

    private IEnumerator<Wait?> PlayWhenReady()
    {
        while (!MusicManager.IsReady) yield return null;
        MusicManager.Instance!.Play(track, crossFadeSpeed);
    }
}
