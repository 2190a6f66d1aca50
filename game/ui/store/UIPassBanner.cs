namespace Stellan.Beta;

/// <summary>Says how far one pass is, and while only others have a reward that this is so: the banner leads there.</summary>
public sealed class UIPassBanner : Component
{
    /// <summary>The pass whose bar the banner shows.</summary>
    [Authored(Required = true)] public MembershipAsset pass;

    /// <summary>How far that pass is; and what stands there instead while rewards wait elsewhere.</summary>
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
