/*
 * Find answers from a map of file name to full path, which the first call fills by walking the
 * folders and their subfolders. Later calls only look into that map, so a font installed meanwhile
 * stays unknown until the program restarts.
 */
namespace Engine;

/// <summary>Finds font files by name: beside the program first, then in the system's folders.</summary>
internal static class FontFiles
{
    private static readonly Lazy<Dictionary<string, string>> Known = new(Search);

    public static string? Find(string name) => Known.Value.GetValueOrDefault(name);

    private static Dictionary<string, string> Search()
    {
        // The key is the name with its extension but without its folder; "Arial.TTF" and
        // "arial.ttf" are the same key.
        var found = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        foreach (string folder in Folders())
        {
            if (!Directory.Exists(folder)) continue;
            // The pattern takes .ttf, .otf and .ttc, but not .woff. TryAdd keeps the first path of
            // a name, so the order in Folders decides which file wins.
            foreach (string file in Directory.EnumerateFiles(folder, "*.?t?", options)) found.TryAdd(Path.GetFileName(file), file);
        }
        return found;
    }

    private static IEnumerable<string> Folders()
    {
        yield return Path.Combine(AppContext.BaseDirectory, "fonts");
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        if (OperatingSystem.IsWindows())
        {
            yield return Environment.GetFolderPath(Environment.SpecialFolder.Fonts);
            yield return Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Microsoft", "Windows", "Fonts");
        }
        else if (OperatingSystem.IsMacOS())
        {
            yield return Path.Combine(home, "Library", "Fonts");
            yield return "/Library/Fonts";
            yield return "/System/Library/Fonts";
        }
        else
        {
            yield return Path.Combine(home, ".local", "share", "fonts");
            yield return Path.Combine(home, ".fonts");
            yield return "/usr/local/share/fonts";
            yield return "/usr/share/fonts";
        }
    }
}
