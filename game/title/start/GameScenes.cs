namespace Wendmoor.Fablewick;

/// <summary>The scenes that the program goes through, each a template of its own. Their numbers go to analytics.</summary>
public static class GameScenes
{
    public const int Splash = 0, Main = 1;

    private static readonly string[] Templates = ["SplashScene", "MainScene"];

    static GameScenes() => World.Resetting += static () => Loaded = null;

    /// <summary>The scene's objects have been made.</summary>
    public static event Action<int>? Loaded;

    /// <summary>Adds a scene to those that are open. Its file is read in the background.</summary>
    public static IEnumerator<Wait?> Load(int index)
    {
        yield return Content.LoadLater<SceneObject>(Templates[index]);
        Open(index);
    }

    /// <summary>Reads a scene's file and then the game's settings, so that they are there when they are wanted.</summary>
    public static IEnumerator<Wait?> ReadAhead(int index)
    {
        yield return Content.LoadLater<SceneObject>(Templates[index]);
        var settings = Content.LoadLater<SettingHub>(nameof(SettingHub));
        yield return settings;
        _ = settings.Value;
    }

    /// <summary>The scene that the object came with; -1 for what was made in play.</summary>
    public static int IndexOf(SceneObject o) => Array.IndexOf(Templates, o.Root.Name);

    public static void Open(int index)
    {
        Content.Get<SceneObject>(Templates[index]).Copy();
        Loaded?.Invoke(index);
    }
}
