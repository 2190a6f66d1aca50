namespace Stellan.Beta;

/// <summary>Provides a place on the world map to all objects below it.</summary>
public sealed class NodeContextHolder : EntityContextHolder<NodeContext>
{
    /// <summary>The place that is shown from the start.</summary>
    [Authored] public NodeDefinition? node;

    public NodeDefinition? Definition { get; private set; }

    public Node? Node { get; private set; }

    public override void SetContext() => SetContext(node);

    public void SetContext(NodeDefinition? definition)
    {
        if (definition != null) SetContext(NodeFactory.Instance.Instances[definition.Id]);
    }

    public void SetContext(Node? value)
    {
        if (value == null) return;
        RemoveContext();
        (Definition, Node) = (value.Definition, value);
        Attach(DataHub.NodeContexts[value.Id], false);
    }

    protected override void Deinitialize(NodeContext context) => context.Deinitialize();

    protected override void Forget() => (Definition, Node) = (null, null);
}
