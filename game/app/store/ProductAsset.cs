namespace Stellan.Beta;

public sealed class ProductAsset : EmptyAsset;

/// <summary>A product of the shop, as it stands for the player.</summary>
public sealed class ProductAssetInstance
{
    public bool IsPurchasable => false;
}

public sealed class ProductAssetInstanceCollection : EmptyAssetInstanceCollection
{
    public ProductAssetInstance? this[ProductAsset asset] => null;
}
