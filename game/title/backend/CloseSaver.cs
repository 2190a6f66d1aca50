using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

/// <summary>
/// Saves the game when the window is closed during play. The program ends when that is done, or after some seconds. If the game can't be
/// saved, the player is told.
/// </summary>
public sealed class CloseSaver : Component
{
    private const double MostSeconds = 5;

    protected override void OnCreate() => Application.CloseHandler = SaveAndQuit;

    private void SaveAndQuit()
    {
        if (!MaySave)
        {
            Application.Quit();
            return;
        }
        // A running flush may not contain the latest changes, so another one follows it.
        if (BackEndTransactionManager.Instance.IsFlushing) BackEndTransactionManager.PostFlushOneShot += Flush;
        else Flush();
        StartRoutine(QuitAnyway());
    }

    /// <summary>
    /// Whether the game may be saved: only during play, and not while an alert is open that can only end the game, because that could
    /// overwrite newer data from another device.
    /// </summary>
    private static bool MaySave => App.HasSingleton && App.Instance.IsPlaying && !SaveAlerts.IsAtEnd;

    private static void Flush() => BackEndTransactionManager.Instance.FlushAll(static _ => CopyKeeper.KeepLast(Application.Quit));

    private static IEnumerator<Wait?> QuitAnyway()
    {
        yield return Wait.RealSeconds(MostSeconds);
        // Players must not leave an unsaved game without knowing it. If the game can be saved after all, the flush still ends the program.
        bool isTold = SaveAlerts.IsAtEnd || (BackEndTransactionManager.Instance.Refusal is { } refusal && SaveAlerts.TryOpen(refusal));
        if (isTold) Application.CancelClose();
        else Application.Quit();
    }
}
