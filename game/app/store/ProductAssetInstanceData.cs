/*
 * Reads and writes the purchase values of one product in the player's stored data. Nothing is
 * cached here: each property goes to the item named by the asset id, under its own key, in the
 * storage that the product module provides. UpdateData brings older saves into that layout.
 */
namespace Stellan.Beta;

/// <summary>The saved values of a product.</summary>
public sealed class ProductAssetInstanceData(string assetId)
{
    private const string VersionKey = "PurchaseVersion", DateKey = "PurchaseDate", CountKey = "PurchaseCount", TrueCountKey = "PurchaseTrueCount";

    /// <summary>Date that means that there was no purchase.</summary>
    public static readonly DateTime Never = DateTime.SpecifyKind(DateTime.MaxValue.Date, DateTimeKind.Utc);

    private static readonly (string Former, string Key)[] FormerKeys = [("pr_da", DateKey), ("pr_co", CountKey), ("pr_rco", TrueCountKey)];

    public int PurchaseVersion
    {
        get => Storage.GetItemInt(assetId, VersionKey, 0);
        set => Storage.SetItemInt(assetId, VersionKey, value);
    }

    public DateTime PurchaseDate
    {
        get => Storage.GetItemDateTime(assetId, DateKey, Never);
        // Only marks the value as UTC and doesn't convert it, so callers must pass a UTC time.
        set => Storage.SetItemDateTime(assetId, DateKey, DateTime.SpecifyKind(value, DateTimeKind.Utc));
    }

    public int PurchaseCount
    {
        // A negative stored count, such as -2, reads as 0.
        get => Math.Max(0, Storage.GetItemInt(assetId, CountKey, 0));
        set => Storage.SetItemInt(assetId, CountKey, value);
    }

    /// <summary>Number of changes of the purchase count.</summary>
    public int PurchaseTrueCount
    {
        get => Storage.GetItemInt(assetId, TrueCountKey, 0);
        set => Storage.SetItemInt(assetId, TrueCountKey, value);
    }

    private static UserData Storage => ProjectManager.I.Product.BackendData;

    /// <summary>Copies the values of older saves, which have short keys.</summary>
    public void UpdateData()
    {
        // Must come before the copies, which look for the short keys under the bare asset id.
        SavedKeys.Move(Storage, "Product." + assetId, assetId);
        foreach (var (former, key) in FormerKeys) SavedKeys.Copy(Storage, assetId, former, Storage, assetId, key);
    }
}
