namespace Stellan;

/// <summary>Base of the application layer's authored assets. Concrete assets say what their <see cref="ID"/> is.</summary>
public abstract class AbstractAsset : Engine.Asset, IStringIdentity
{
    public abstract string ID { get; }
}
