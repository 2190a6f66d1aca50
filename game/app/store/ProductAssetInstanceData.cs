namespace Stellan.Beta;

/// <summary>What is kept about a product.</summary>
public sealed class ProductAssetInstanceData(string assetId)
{
    private const string VersionKey = "PurchaseVersion", DateKey = "PurchaseDate", CountKey = "PurchaseCount", TrueCountKey = "PurchaseTrueCount";

    /// <summary>The day of a purchase that never was.</summary>
    public static readonly DateTime Never = DateTime.SpecifyKind(DateTime.MaxValue.Date, DateTimeKind.Utc);

    private static readonly (string Former, string Key)[] FormerKeys = [("pr_da", DateKey), ("pr_co", CountKey), ("pr_rco", TrueCountKey)];

    // Other features keep their items in the same storage.
    private readonly string _id = "Product." + assetId;

    public int PurchaseVersion
    {
        get => Storage.GetItemInt(_id, VersionKey, 0);
        set => Storage.SetItemInt(_id, VersionKey, value);
    }

    public DateTime PurchaseDate
    {
        get => Storage.GetItemDateTime(_id, DateKey, Never);
        set => Storage.SetItemDateTime(_id, DateKey, DateTime.SpecifyKind(value, DateTimeKind.Utc));
    }

    public int PurchaseCount
    {
        get => Storage.GetItemInt(_id, CountKey, 0);
        set => Storage.SetItemInt(_id, CountKey, value);
    }

    /// <summary>How often the count has changed.</summary>
    public int PurchaseTrueCount
    {
        get => Storage.GetItemInt(_id, TrueCountKey, 0);
        set => Storage.SetItemInt(_id, TrueCountKey, value);
    }

    private static UserData Storage => ProjectManager.I.Product.BackendData;

    /// <summary>Short keys become whole words.</summary>
    public void UpdateData()
    {
        foreach (var (former, key) in FormerKeys) SavedKeys.Copy(Storage, _id, former, Storage, _id, key);
    }
}
