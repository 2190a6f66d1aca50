namespace Plugins.Corvane.EngineTools.FileHelper;

/// <summary>Flags of this device that are files: a flag is set while its file is there.</summary>
public static class FileUtility
{
    /// <summary>The same on every system: what one of them forbids could leave the folder there.</summary>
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
        // "." and ".." are folders.
        if (name.Trim('.') == "") name = name.Replace('.', '_') + "_";
        return Path.Combine(Application.DataFolder, name);
    }
}
