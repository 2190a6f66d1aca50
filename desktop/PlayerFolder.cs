using Corvane.EngineTools.LocalizationSystem;
using Engine;
using Services;

namespace Desktop;

/// <summary>The player's folder, this program's own as long as it runs.</summary>
internal sealed class PlayerFolder : IDisposable
{
    private readonly IDisposable? _claim;

    public PlayerFolder(string folder)
    {
        Path = System.IO.Path.GetFullPath(folder);
        try
        {
            _claim = DataFolder.TryClaim(Path);
            if (_claim != null) DataFolder.Open(Path);
            else Problem = "Save.Running";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(e.Message);
            Problem = DiskSpace.IsGone(Path) ? "Save.DiskFull" : "Save.FolderClosed";
        }
        if (Problem != null) Leave();
    }

    public string Path { get; }

    /// <summary>Key of the texts that say why the game can't run with it; null when it can.</summary>
    public string? Problem { get; }

    public void Dispose() => _claim?.Dispose();

    /// <summary>Takes along the player's language and touches nothing there from now on.</summary>
    private void Leave()
    {
        Preferences.Open(System.IO.Path.Combine(Path, "preferences.json"));
        Device.Language = Localization.Language.ToString();
        World.Reset();
    }
}
