namespace Stellan.Beta;

/// <summary>Shows a mark while one of several passes has a reward that can be taken without an advert.</summary>
public sealed class UIPassMark : Component
{
    /// <summary>The passes. When left out, all of them.</summary>
    [Authored] public MembershipAsset[] passes = [];

    /// <summary>Shown while a reward can be taken.</summary>
    [Authored(Required = true)] public SceneObject mark;

    private MembershipAssetInstance[] _tracks = [];

    protected override void OnCreate() => _tracks = [.. DataHub.Memberships.Where(t => passes.Length == 0 || passes.Contains(t.Asset))];

    protected override void OnEnable()
    {
        foreach (var track in _tracks) track.onPropertyChanged += Refresh;
        Refresh();
    }

    protected override void OnDisable()
    {
        foreach (var track in _tracks) track.onPropertyChanged -= Refresh;
    }

    private void Refresh() => mark.ActiveSelf = Array.Exists(_tracks, static t => t.HasRewardAvailable);
}
