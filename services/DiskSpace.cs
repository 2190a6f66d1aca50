namespace Services;

/// <summary>Detects a full disk. Operating systems and SQLite may report one as a folder without write access.</summary>
public static class DiskSpace
{
    /// <summary>Free bytes below which the disk counts as full.</summary>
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
