namespace Wendmoor.Fablewick;

/// <summary>The first screen. It disappears as soon as the next scene is there.</summary>
public sealed class FablewickAppSplash : Component
{
    private const double SecondsBeforeLoading = 0.5;

    /// <summary>Index of the next scene in the game's list.</summary>
    [Authored] public int nextSceneIndex = GameScenes.Main;

    protected override void OnStart()
    {
        StartRoutine(GameScenes.ReadAhead(nextSceneIndex));
        CallLater(GoNextScene, SecondsBeforeLoading);
    }

    protected override void OnDestroy() => GameScenes.Loaded -= OnSceneLoaded;

    public void GoNextScene()
    {
        GameScenes.Loaded += OnSceneLoaded;
        StartRoutine(GameScenes.Load(nextSceneIndex));
    }

    private void OnSceneLoaded(int index)
    {
        if (index != nextSceneIndex) return;
        GameScenes.Loaded -= OnSceneLoaded;
        Owner.Root.Destroy();
    }
}
