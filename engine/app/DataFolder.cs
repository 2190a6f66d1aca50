namespace Engine;

/// <summary>The folder with this player's files.</summary>
public static class DataFolder
{
    /// <summary>Opens or begins it: preferences and the device's own number. Must come before anything reads or writes the player's files.</summary>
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
