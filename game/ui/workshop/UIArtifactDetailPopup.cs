namespace Stellan.Beta;

/// <summary>The parameters of the popup. The artifact itself is set if the player has it.</summary>
public readonly record struct UIArtifactDetailRegistry(SceneObject Prefab, ItemDefinition definition, Item? artifact = null) : IUICanvasRegistry
{
    public UIArtifactDetailRegistry(SceneObject prefab, Item artifact) : this(prefab, artifact.Definition, artifact) { }
}

/// <summary>Shows an artifact, whether the player has found it or not.</summary>
public sealed class UIArtifactDetailPopup : AbstractUIPopupCanvas<UIArtifactDetailPopup, UIArtifactDetailRegistry>
{
    /// <summary>Provides the artifact to everything below it.</summary>
    [Authored(Required = true)] public ArtifactContextHolder contextHolder;

    protected override void ConstructPopup() => launchAction += () =>
    {
        if ((Registry.artifact ?? ItemFactory.Instance.Instances.GetValueOrDefault(Registry.definition.Id)) is { } owned) contextHolder.SetContext(owned);
        else contextHolder.SetContext(Registry.definition, 0);
    };
}
