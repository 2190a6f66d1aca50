namespace Services;

/// <summary>Tells a full disk from a closed folder: systems and SQLite report the one as the other.</summary>
public static class DiskSpace
{
    /// <summary>Less than this is no room to save in.</summary>
    private const long LeastBytes = 1 << 20;

    public static bool IsGone(string folder)
    {
        try
        {
            return new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace < LeastBytes;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return false;
        }
    }
}
