namespace Stellan.Beta;

public sealed class StampSettings : AbstractAsset
{
    /// <summary>Keeps the cards.</summary>
    [Authored] public UserDataDefinition? saveDefinition;

    /// <summary>All cards.</summary>
    [Authored] public StampAsset[] stamps = [];

    public override string ID => Id;

    public ProjectManager.StampModule Module => ProjectManager.I.Stamp;

    public IReadOnlyList<StampAsset> Stamps => stamps;
}
