using Services;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

/// <summary>
/// Requests backup copies of the saved game: soon after the start of play, every few minutes, and at the end. A game that runs shows that
/// its data is good.
/// </summary>
public sealed class CopyKeeper : Component, IPingReceiver
{
    /// <summary>Seconds of real time from the start of play to the first copy.</summary>
    [Authored(Min = 0)] public float firstDelay = 10;

    /// <summary>Seconds of real time between two copies, which is the most that a player can lose.</summary>
    [Authored(Min = 60)] public float interval = 300;

    /// <summary>
    /// Makes a last copy. Called when everything has been saved and the game is about to end. The action runs even if the copy fails.
    /// </summary>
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
                // The longer the game continued, the more would be lost by a return to the last good copy.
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
