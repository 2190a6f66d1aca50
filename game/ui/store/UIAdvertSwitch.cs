namespace Stellan.Beta;

/// <summary>What stands on a button that an advert pays for: who has bought the adverts away isn't asked to watch.</summary>
public sealed class UIAdvertSwitch : Component, IPingReceiver
{
    /// <summary>Shown while adverts are played, and once they no longer are.</summary>
    [Authored] public SceneObject[] watching = [], free = [];

    protected override void OnEnable()
    {
        Refresh();
        this.Listen<AdvertisementFreeInvoked>(OnFree);
    }

    private void Refresh()
    {
        // Scenes of single parts have no game behind them.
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
