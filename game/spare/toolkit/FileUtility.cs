namespace Plugins.Corvane.EngineTools.FileHelper;

/// <summary>Stores flags of this device as files: a flag is set if its file exists.</summary>
public static class FileUtility
{
    /// <summary>
    /// Characters that aren't allowed in file names. The list is the same on every system, and contains those by which a name could lead
    /// out of the data folder.
    /// </summary>
    public static IReadOnlyList<char> InvalidFileNameChars { get; } = [.. Path.GetInvalidFileNameChars().Union(['\0', '/', '\\', ':'])];

    public static bool HasInvalidFileNameChars(string value) => value.Any(InvalidFileNameChars.Contains);

    public static string FilterInvalidFileNameChars(string value, char replace = '_') => string.Concat(value.Select(c => InvalidFileNameChars.Contains(c) ? replace : c));

    public static bool GetFlagAsFile(string key) => File.Exists(PathOf(key));

    public static void SetFlagAsFile(string key, bool value)
    {
        string path = PathOf(key);
        if (File.Exists(path) == value) return;
        if (!value)
        {
            File.Delete(path);
            return;
        }
        Directory.CreateDirectory(Application.DataFolder);
        File.Create(path).Dispose();
    }

    private static string PathOf(string key)
    {
        string name = FilterInvalidFileNameChars(key);
        // A name that consists of dots can mean a folder.
        if (name.Trim('.') == "") name = name.Replace('.', '_') + "_";
        return Path.Combine(Application.DataFolder, name);
    }
}
