namespace Stellan.DataBind;

/// <summary>A race's collection in the codex, and the bonus that it gives.</summary>
public sealed class CollectibleCollectionContext() : TableContext<CollectibleCollectionContext>(Table)
{
    private static readonly ContextTable<CollectibleCollectionContext> Table = new()
    {
        Constants =
        {
            { "Icon", static c => c.Owned.Icon },
            { "BuffNameKey", static c => c.Owned.BuffNameKey },
        },
        Values =
        {
            { "CanLevelUp", static c => c.Owned.CanLevelUp },
            { "Level", static c => c.Owned.Level },
            { "BuffValue", static c => c.Owned.BuffValue },
        },
        Actions =
        {
            { "LeveUpAll", static c => c.Owned.LeveUpAll() },
        },
    };

    public ProjectManager.CollectibleModule.CollectibleCollection? Instance { get; private set; }

    public override string ID => Instance?.RaceCollectible?.Definition.target.Id ?? "";

    private ProjectManager.CollectibleModule.CollectibleCollection Owned => Instance!;

    /// <summary>Shows the collection for the rest of the run.</summary>
    public void Bind(ProjectManager.CollectibleModule.CollectibleCollection collection)
    {
        Instance = collection;
        collection.onPropertyChanged += () => Refresh();
        Refresh();
    }
}
