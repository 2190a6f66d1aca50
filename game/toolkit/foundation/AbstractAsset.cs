namespace Stellan;

/// <summary>Base of the application layer's authored assets. Derived classes define their <see cref="ID"/>.</summary>
public abstract class AbstractAsset : Engine.Asset, IStringIdentity
{
    public abstract string ID { get; }
}
