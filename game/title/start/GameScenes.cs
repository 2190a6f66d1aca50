namespace Wendmoor.Fablewick;

/// <summary>The scenes of the program, each of which is a template. Their indices are reported to analytics.</summary>
public static class GameScenes
{
    public const int Splash = 0, Main = 1;

    private static readonly string[] Templates = ["SplashScene", "MainScene"];

    static GameScenes() => World.Resetting += static () => Loaded = null;

    /// <summary>Raised with a scene's index when its objects have been created.</summary>
    public static event Action<int>? Loaded;

    /// <summary>Reads a scene's file in the background and adds the scene to the open ones.</summary>
    public static IEnumerator<Wait?> Load(int index)
    {
        yield return Content.LoadLater<SceneObject>(Templates[index]);
        Open(index);
    }

    /// <summary>Reads a scene's file and then the game's settings in advance.</summary>
    public static IEnumerator<Wait?> ReadAhead(int index)
    {
        yield return Content.LoadLater<SceneObject>(Templates[index]);
        var settings = Content.LoadLater<SettingHub>(nameof(SettingHub));
        yield return settings;
        _ = settings.Value;
    }

    /// <summary>Returns the index of the scene to which an object belongs; -1 for an object that was created during play.</summary>
    public static int IndexOf(SceneObject o) => Array.IndexOf(Templates, o.Root.Name);

    public static void Open(int index)
    {
        Content.Get<SceneObject>(Templates[index]).Copy();
        Loaded?.Invoke(index);
    }
}
