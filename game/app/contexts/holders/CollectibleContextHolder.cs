namespace Stellan.Beta;

/// <summary>Provides an entry of the codex to all objects below it.</summary>
public sealed class CollectibleContextHolder : EntityContextHolder<CollectibleContext>
{
    /// <summary>The entry that is shown from the start.</summary>
    [Authored] public CollectibleDefinition? collectible;

    public CollectibleDefinition? Definition { get; private set; }

    public Collectible? Collectible { get; private set; }

    public override void SetContext() => SetContext(collectible);

    public void SetContext(CollectibleDefinition? definition)
    {
        if (definition != null) SetContext(CollectibleFactory.Instance.Instances[definition.Id]);
    }

    public void SetContext(Collectible? value)
    {
        if (value == null) return;
        RemoveContext();
        (Definition, Collectible) = (value.Definition, value);
        Attach(DataHub.CollectibleContexts[value.Id], false);
    }

    protected override void Deinitialize(CollectibleContext context) => context.Deinitialize();

    protected override void Forget() => (Definition, Collectible) = (null, null);
}
