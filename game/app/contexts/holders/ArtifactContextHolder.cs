using Debug = Stellan.DataBind.Debug;

namespace Stellan.Beta;

/// <summary>Provides an artifact to all objects below it while it is shown.</summary>
public sealed class ArtifactContextHolder : EntityContextHolder<ArtifactContext>
{
    /// <summary>The artifact that is shown from the start. If left out, code has to set one.</summary>
    [Authored] public ItemDefinition? artifact;

    public ItemDefinition? Definition { get; private set; }

    public Item? Artifact { get; private set; }

    public override void SetContext()
    {
        if (artifact == null) return;
        if (ItemFactory.Instance.Instances.TryGetValue(artifact.Id, out var owned)) SetContext(owned);
        else SetContext(artifact, 0);
    }

    public void SetContext(Item? value)
    {
        if (value == null || !IsArtifact(value.Definition)) return;
        RemoveContext();
        (Definition, Artifact) = (value.Definition, value);
        Attach(DataHub.ArtifactContexts[value], false);
    }

    public void SetContext(ItemDefinition? definition, int level)
    {
        if (definition == null || !IsArtifact(definition)) return;
        RemoveContext();
        Definition = definition;
        var context = new ArtifactContext();
        context.Initialize(definition, level);
        Attach(context, true);
    }

    protected override void OnCreate() { }

    protected override void OnEnable() => SetContext();

    protected override void OnDisable() => RemoveContext();

    protected override void Deinitialize(ArtifactContext context) => context.Deinitialize();

    protected override void Forget() => (Definition, Artifact) = (null, null);

    private static bool IsArtifact(ItemDefinition definition)
    {
        if (definition.category == ItemCategory.Artifact) return true;
        Debug.LogError($"ContextHolder: {definition.Id} is not an Artifact.");
        return false;
    }
}
