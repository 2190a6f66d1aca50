namespace Corvane.EngineTools.Assets.ContextAssets;

/// <summary>A named place that things belong to; places lie within each other.</summary>
public abstract class AbstractContextAsset : AbstractAsset, IContext
{
    public abstract IContext? Parent { get; }
}

public sealed class SimpleContextAsset : AbstractContextAsset
{
    /// <summary>The place that it lies in.</summary>
    [Authored] public SimpleContextAsset? parent;

    public override IContext? Parent => parent;
}
