namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Design data of one thing; its id is its file's name. Never changes while the game runs.</summary>
public abstract class AbstractDefinitionAsset : Asset
{
    /// <summary>The word that stands in its text keys.</summary>
    public abstract string TypeName { get; }

    public abstract Sprite? Icon { get; }

    public abstract string? NameKey { get; }

    public abstract string? DescKey { get; }
}
