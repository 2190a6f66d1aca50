namespace Stellan.Beta;

/// <summary>Provides a race's collection in the codex to all objects below it.</summary>
public sealed class CollectibleCollectionContextHolder : ContextHolder<CollectibleCollectionContext>
{
    /// <summary>The race whose collection is shown from the start.</summary>
    [Authored] public Race? race;

    public ProjectManager.CollectibleModule.CollectibleCollection? Collection { get; private set; }

    public void SetContext() => SetContext(race);

    public void SetContext(Race? value)
    {
        if (value != null) SetContext(ProjectManager.I.Collectible.GetCollectibleCollection(value));
    }

    public void SetContext(ProjectManager.CollectibleModule.CollectibleCollection? collection)
    {
        if (collection == null) return;
        RemoveContext();
        (Collection, Context) = (collection, collection.Context);
    }

    public void RemoveContext()
    {
        if (Context != null) (Collection, Context) = (null, null);
    }

    protected override void OnCreate() => SetContext();

    protected override void OnDestroy() => RemoveContext();
}
