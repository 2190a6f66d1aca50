namespace Stellan.Beta;

/// <summary>
/// Changes what a button shows that is paid with an advert, because players who have bought the removal of adverts don't have to watch one.
/// </summary>
public sealed class UIAdvertSwitch : Component, IPingReceiver
{
    /// <summary>Shown while there are adverts, and once they have been removed.</summary>
    [Authored] public SceneObject[] watching = [], free = [];

    protected override void OnEnable()
    {
        Refresh();
        this.Listen<AdvertisementFreeInvoked>(OnFree);
    }

    private void Refresh()
    {
        // Scenes that show only single parts have no game behind them.
        bool isFree = ProjectManager.HasInstance && ProjectManager.I is { IsInitialized: true, Advertisement.IsAdvertisementFree: true };
        foreach (var shown in watching) shown.ActiveSelf = !isFree;
        foreach (var shown in free) shown.ActiveSelf = isFree;
    }

    private bool OnFree(AdvertisementFreeInvoked _)
    {
        Refresh();
        return true;
    }
}
