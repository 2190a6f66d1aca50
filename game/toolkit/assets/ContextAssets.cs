namespace Corvane.EngineTools.Assets.ContextAssets;

/// <summary>A named group to which things belong. Contexts can be nested.</summary>
public abstract class AbstractContextAsset : AbstractAsset, IContext
{
    public abstract IContext? Parent { get; }
}

public sealed class SimpleContextAsset : AbstractContextAsset
{
    /// <summary>Context that contains this one.</summary>
    [Authored] public SimpleContextAsset? parent;

    public override IContext? Parent => parent;
}
