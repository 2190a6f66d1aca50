namespace Engine;

/// <summary>The folder with this player's files.</summary>
public static class DataFolder
{
    /// <summary>Error codes by which Linux, macOS and Windows report that another program has locked a file.</summary>
    private static readonly int[] InUse = [11, 35, 32];

    /// <summary>
    /// Locks the folder for this program until the result is disposed or the program ends, even by a crash. Returns null while another
    /// program holds the lock, because two programs that save into one folder would undo each other's work.
    /// </summary>
    /// <exception cref="IOException">The folder can't be made or written.</exception>
    /// <exception cref="UnauthorizedAccessException">The folder can't be made or written.</exception>
    public static IDisposable? TryClaim(string folder)
    {
        Directory.CreateDirectory(folder);
        try
        {
            return new FileStream(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException e) when (InUse.Contains(e.HResult & 0xFFFF))
        {
            return null;
        }
    }

    /// <summary>
    /// Opens or creates the folder with the player's files, and reads the preferences and the device's id from it. Must be called before
    /// anything reads or writes these files.
    /// </summary>
    /// <exception cref="IOException">The folder can't be made or written.</exception>
    /// <exception cref="UnauthorizedAccessException">The folder can't be made or written.</exception>
    public static void Open(string folder)
    {
        Application.DataFolder = Path.GetFullPath(folder);
        Directory.CreateDirectory(Application.DataFolder);
        Preferences.Open(Path.Combine(Application.DataFolder, "preferences.json"));

        string idFile = Path.Combine(Application.DataFolder, "device");
        Device.Id = File.Exists(idFile) ? File.ReadAllText(idFile).Trim() : "";
        if (Device.Id != "") return;
        Device.Id = Guid.NewGuid().ToString("N");
        File.WriteAllText(idFile, Device.Id);
    }
}
