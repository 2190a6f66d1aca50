namespace Stellan.Beta;

/// <summary>
/// Shows the progress of one pass. While only other passes have rewards, it says so instead, because the banner leads there.
/// </summary>
public sealed class UIPassBanner : Component
{
    /// <summary>The pass whose progress is shown.</summary>
    [Authored(Required = true)] public MembershipAsset pass;

    /// <summary>The progress of this pass, and the words that are shown instead while other passes have rewards.</summary>
    [Authored(Required = true)] public SceneObject own, others;

    private MembershipAssetInstance[] _tracks = [];

    protected override void OnCreate() => _tracks = [.. DataHub.Memberships];

    protected override void OnEnable()
    {
        foreach (var track in _tracks) track.onPropertyChanged += Refresh;
        Refresh();
    }

    protected override void OnDisable()
    {
        foreach (var track in _tracks) track.onPropertyChanged -= Refresh;
    }

    private void Refresh()
    {
        others.ActiveSelf = !DataHub.Memberships[pass]!.HasRewardAvailable && Array.Exists(_tracks, static t => t.HasRewardAvailable);
        own.ActiveSelf = !others.ActiveSelf;
    }
}
