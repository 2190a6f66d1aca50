namespace Stellan.Beta;

/// <summary>All products, in the order of the settings.</summary>
public sealed class ProductAssetInstanceCollection : AbstractAssetInstanceCollection<ProductAssetInstance, ProductAsset>
{
    public ProductAssetInstanceCollection() => Database.AddRange(SettingHub.I.Product.Values.Select(static a => a.GetAssetInstance()));
}
