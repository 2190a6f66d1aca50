namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Design data of one thing. Its id is the name of its content file. The data never changes at run time.</summary>
public abstract class AbstractDefinitionAsset : Asset
{
    /// <summary>Word that stands for the type in text keys.</summary>
    public abstract string TypeName { get; }

    public abstract Sprite? Icon { get; }

    public abstract string? NameKey { get; }

    public abstract string? DescKey { get; }
}
