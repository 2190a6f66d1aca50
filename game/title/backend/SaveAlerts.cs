using Services;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

/// <summary>What the player is told about the saved game, in plain words and with the folder where it lies.</summary>
public static class SaveAlerts
{
    /// <summary>The date and time of a copy, in digits that all languages read alike.</summary>
    private const string MomentFormat = "yyyy-MM-dd HH:mm";

    /// <summary>An alert is open whose only way out ends the game.</summary>
    public static bool IsAtEnd => World.FindAll<UIAlertPopup>().Exists(static a => a.EndsTheGame);

    /// <summary>Says why the saved game can't be read or written, once; the way out ends the game. False when the reply tells of something else.</summary>
    public static bool TryOpen(BackendReturnObject reply)
    {
        if (reply.Restriction < BackendRestriction.DiskFull) return false;
        if (!IsAtEnd) Open($"Save.{reply.Restriction}", reply.Restriction is BackendRestriction.DiskFull or BackendRestriction.FolderClosed or BackendRestriction.DataInUse ? SaveAndQuit : App.Instance.Quit, Application.DataFolder);
        return true;
    }

    /// <summary>There may be room now, or the other program may be done: nobody loses what he has just won.</summary>
    public static void SaveAndQuit()
    {
        if (App.Instance.IsPlaying) BackEndTransactionManager.Instance.FlushOnceMore(App.Instance.Quit);
        else App.Instance.Quit();
    }

    /// <summary>Says from which moment the game goes on.</summary>
    public static void Tell(DataLoss loss)
    {
        string folder = Path.GetDirectoryName(loss.DamagedFile)!;
        if (loss.Since is { } since) Open("Save.Copy", null, since.ToLocalTime().ToString(MomentFormat, CultureInfo.InvariantCulture), folder);
        else Open("Save.Lost", null, folder);
    }

    private static void Open(string key, Action? onConfirm, params object[] data) =>
        SettingHub.Essential.OpenAlertPopup(Localization.Get(key + ".Title"), Localization.Get(key + ".Body", data), onConfirm, false, false);
}
