using Services;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

/// <summary>Messages that tell the player about problems with the saved game, and in which folder it is.</summary>
public static class SaveAlerts
{
    /// <summary>Format for the date and time of a copy, with digits that are read in the same way in all languages.</summary>
    private const string MomentFormat = "yyyy-MM-dd HH:mm";

    /// <summary>Whether an alert is open that can only end the game.</summary>
    public static bool IsAtEnd => World.FindAll<UIAlertPopup>().Exists(static a => a.EndsTheGame);

    /// <summary>
    /// Opens an alert that tells why the saved game can't be read or written, and then ends the game. A second alert isn't opened. Returns
    /// false if the reply has another cause.
    /// </summary>
    public static bool TryOpen(BackendReturnObject reply)
    {
        if (reply.Restriction < BackendRestriction.DiskFull) return false;
        if (IsAtEnd) return true;
        bool canTryAgain = reply.Restriction is BackendRestriction.DiskFull or BackendRestriction.FolderClosed or BackendRestriction.DataInUse;
        Open($"Save.{reply.Restriction}", canTryAgain ? SaveAndQuit : App.Instance.Quit, Application.DataFolder);
        return true;
    }

    /// <summary>
    /// Tries to save once more before the game ends: there may be space by now, or the other program may have closed the file.
    /// </summary>
    public static void SaveAndQuit()
    {
        if (App.Instance.IsPlaying) BackEndTransactionManager.Instance.FlushOnceMore(App.Instance.Quit);
        else App.Instance.Quit();
    }

    /// <summary>Tells the player from which time the game continues.</summary>
    public static void Tell(DataLoss loss)
    {
        string folder = Path.GetDirectoryName(loss.DamagedFile)!;
        if (loss.Since is { } since) Open("Save.Copy", null, since.ToLocalTime().ToString(MomentFormat, CultureInfo.InvariantCulture), folder);
        else Open("Save.Lost", null, folder);
    }

    private static void Open(string key, Action? onConfirm, params object[] data) =>
        SettingHub.Essential.OpenAlertPopup(Localization.Get(key + ".Title"), Localization.Get(key + ".Body", data), onConfirm, false, false);
}
