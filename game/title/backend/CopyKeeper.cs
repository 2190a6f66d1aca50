using Services;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

/// <summary>Has a copy made of the saved game once it is played, and again from time to time: what runs is good.</summary>
public sealed class CopyKeeper : Component, IPingReceiver
{
    /// <summary>Real seconds from the start of play to the first copy.</summary>
    [Authored(Min = 0)] public float firstDelay = 10;

    /// <summary>Real seconds between copies. Whoever leaves the game running for days loses no more than that.</summary>
    [Authored(Min = 60)] public float interval = 3600;

    protected override void OnCreate() => PingSystem.Listen<AppPlayingEvent>(this, OnAppPlaying);

    protected override void OnDestroy() => PingSystem.Unlisten<AppPlayingEvent>(this, OnAppPlaying);

    private bool OnAppPlaying(AppPlayingEvent _)
    {
        StartRoutine(KeepCopies());
        return true;
    }

    private IEnumerator<Wait?> KeepCopies()
    {
        for (double pause = firstDelay; ; pause = interval)
        {
            yield return Wait.RealSeconds(pause);
            BackEndTransactionManager.Instance.FlushAll(static _ => GameServices.Backend.Copies.Keep().Send(static reply =>
            {
                if (reply.IsSuccess) return;
                Log.Warning($"[{nameof(CopyKeeper)}.{nameof(KeepCopies)}] failed; {reply.Message}");
                // The longer the game went on, the more would be lost when it goes back to the last good copy.
                if (reply.Restriction == BackendRestriction.DamagedData) SaveAlerts.TryOpen(reply);
            }));
        }
    }
}
