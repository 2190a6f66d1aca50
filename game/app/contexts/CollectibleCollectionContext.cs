namespace Stellan.DataBind;

/// <summary>All entries of the collection book of one race, and the bonus that they give.</summary>
public sealed class CollectibleCollectionContext() : TableContext<CollectibleCollectionContext>(Table)
{
    private static readonly ContextTable<CollectibleCollectionContext> Table = new()
    {
        Constants =
        {
            { "Icon", static c => c.Instance!.Icon },
            { "BuffNameKey", static c => c.Instance!.BuffNameKey },
        },
        Values =
        {
            { "CanLevelUp", static c => c.Instance!.CanLevelUp },
            { "Level", static c => c.Instance!.Level },
            { "BuffValue", static c => c.Instance!.BuffValue },
        },
        Actions =
        {
            { "LeveUpAll", static c => c.Instance!.LeveUpAll() },
        },
    };

    public ProjectManager.CollectibleModule.CollectibleCollection? Instance { get; private set; }

    public override string ID => Instance?.RaceCollectible?.Definition.target?.Id ?? "";

    /// <summary>For the rest of the run.</summary>
    public void Bind(ProjectManager.CollectibleModule.CollectibleCollection collection)
    {
        Instance = collection;
        collection.onPropertyChanged += () => Refresh();
        Refresh();
    }
}
