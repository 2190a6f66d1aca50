using Corvane.EngineTools.LocalizationSystem;
using Engine;
using Services;

namespace Desktop;

/// <summary>The folder with the player's files, locked for this program as long as it runs.</summary>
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

    /// <summary>Key of the texts that tell why the game can't run with this folder; null if it can.</summary>
    public string? Problem { get; }

    public void Dispose() => _claim?.Dispose();

    /// <summary>Reads the player's language for the message, and makes sure that nothing is written to the folder from now on.</summary>
    private void Leave()
    {
        Preferences.Open(System.IO.Path.Combine(Path, "preferences.json"));
        Device.Language = Localization.Language.ToString();
        World.Reset();
    }
}
