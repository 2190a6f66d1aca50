namespace Engine;

/// <summary>The folder with this player's files.</summary>
public static class DataFolder
{
    /// <summary>The errors by which Linux, macOS and Windows say that another program holds a file.</summary>
    private static readonly int[] InUse = [11, 35, 32];

    /// <summary>
    /// Makes the folder this program's own until the answer is disposed or the program ends, however it ends. Null while
    /// another program has it: two that save into one folder would undo each other's work.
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

    /// <summary>Opens or begins it: preferences and the device's own number. Must come before anything reads or writes the player's files.</summary>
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
