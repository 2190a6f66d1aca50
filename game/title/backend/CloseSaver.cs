using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

/// <summary>Closing the window during play saves first, and ends the program when the answer has come or a few seconds have passed. What can't be saved is told.</summary>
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
        // A flush on its way does not have the latest changes yet, so its end starts another.
        if (BackEndTransactionManager.Instance.IsFlushing) BackEndTransactionManager.PostFlushOneShot += Flush;
        else Flush();
        StartRoutine(QuitAnyway());
    }

    /// <summary>Not before play, and not under an alert that only ends the game: another device's newer data would be overwritten.</summary>
    private static bool MaySave => App.HasSingleton && App.Instance.IsPlaying && !SaveAlerts.IsAtEnd;

    private static void Flush() => BackEndTransactionManager.Instance.FlushAll(static _ => CopyKeeper.KeepLast(Application.Quit));

    private static IEnumerator<Wait?> QuitAnyway()
    {
        yield return Wait.RealSeconds(MostSeconds);
        // Nobody leaves an unsaved game without knowing it. If it can be written after all, the flush still ends the program.
        bool isTold = SaveAlerts.IsAtEnd || (BackEndTransactionManager.Instance.Refusal is { } refusal && SaveAlerts.TryOpen(refusal));
        if (isTold) Application.CancelClose();
        else Application.Quit();
    }
}
