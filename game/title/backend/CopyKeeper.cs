using Services;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

/// <summary>Has a copy made of the saved game once it is played, every few minutes, and at the end: what runs is good.</summary>
public sealed class CopyKeeper : Component, IPingReceiver
{
    /// <summary>Real seconds from the start of play to the first copy.</summary>
    [Authored(Min = 0)] public float firstDelay = 10;

    /// <summary>Real seconds between copies. Nobody loses more than that.</summary>
    [Authored(Min = 60)] public float interval = 300;

    /// <summary>Everything has been saved, and the game is about to end. The action comes also when no copy could be made.</summary>
    public static void KeepLast(Action next) => Keep(_ => next());

    protected override void OnCreate() => this.Listen<AppPlayingEvent>(OnAppPlaying);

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
            BackEndTransactionManager.Instance.FlushAll(static _ => Keep(static reply =>
            {
                // The longer the game went on, the more would be lost when it goes back to the last good copy.
                if (reply.Restriction == BackendRestriction.DamagedData) SaveAlerts.TryOpen(reply);
            }));
        }
    }

    private static void Keep(Action<BackendReturnObject> onReply) => GameServices.Backend.Copies.Keep().Send(reply =>
    {
        if (!reply.IsSuccess) Log.Warning($"[{nameof(CopyKeeper)}.{nameof(Keep)}] failed; {reply.Message}");
        onReply(reply);
    });
}
