namespace Stellan.Beta;

/// <summary>An authored thing whose feature comes later.</summary>
public abstract class EmptyAsset : AbstractAsset
{
    public override string ID => Id;
}

/// <summary>Run-time state whose feature comes later.</summary>
public abstract class EmptyAssetInstanceCollection : IAssetInstanceCollection
{
    public void Initialize() { }

    public void Deinitialize() { }
}
