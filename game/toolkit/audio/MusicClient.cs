namespace Corvane.EngineTools.SimpleAudioSystem;

/// <summary>Plays a track while its object is visible.</summary>
public sealed class MusicClient : Component
{
    /// <summary>Track to play.</summary>
    [Authored(Required = true)] public AudioData track;

    /// <summary>Speed of the fades, as a part of the full volume per second; 0 for no fade.</summary>
    [Authored] public float crossFadeSpeed;

    /// <summary>Whether the track starts when the object becomes visible.</summary>
    [Authored] public bool playOnEnable;

    /// <summary>Whether the track stops when the object is hidden.</summary>
    [Authored] public bool stopOnDisable;

    protected override void OnEnable()
    {
        if (!playOnEnable) return;
        if (MusicManager.Instance is { } manager) manager.Play(track, crossFadeSpeed);
        else StartRoutine(PlayWhenReady());
    }

    protected override void OnDisable()
    {
        if (stopOnDisable && !IsTrackShared()) MusicManager.Instance?.Stop(track, crossFadeSpeed);
    }

    /// <summary>Returns whether another visible object plays the same track, such as the screen that replaces this one.</summary>
    private bool IsTrackShared() => World.FindAll<MusicClient>().Exists(c => c != this && c.playOnEnable && c.track == track);

    private IEnumerator<Wait?> PlayWhenReady()
    {
        while (!MusicManager.IsReady) yield return null;
        MusicManager.Instance!.Play(track, crossFadeSpeed);
    }
}
