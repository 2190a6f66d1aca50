/*
 * Keeps one shelf's refill time, flags, advert count and products as separate keys of a single
 * item in the active storage. Nothing is cached: each property reads and writes that storage
 * directly, so instances with the same type share their values. UpdateData has to run before the
 * first write, because it copies older saves only while the new item doesn't exist yet.
 */
namespace Stellan.Beta;

/// <summary>The saved values of a shelf.</summary>
public sealed class MarketProductCollectionData(MarketProductType type, string assetId)
{
    private const string ResetTimeKey = "ResetTime", IsResettableKey = "IsResettable", AdsCountKey = "AdsCount";

    private static readonly (string Former, string Key)[] FormerKeys = [("rt", ResetTimeKey), ("ira", IsResettableKey), ("ac", AdsCountKey)];

    private readonly string _id = $"{type}@Market";

    public MarketProductType Type => type;

    public DateTime ResetTime
    {
        get => Active.GetItemDateTime(_id, ResetTimeKey, DateTime.MinValue);
        // Only labels the value as UTC without converting it, so callers have to pass UTC.
        set => Active.SetItemDateTime(_id, ResetTimeKey, DateTime.SpecifyKind(value, DateTimeKind.Utc));
    }

    public bool IsResettable
    {
        get => Active.GetItemBool(_id, IsResettableKey, false);
        set => Active.SetItemBool(_id, IsResettableKey, value);
    }

    public int AdsCount
    {
        get => Active.GetItemInt(_id, AdsCountKey, 0);
        set => Active.SetItemInt(_id, AdsCountKey, value);
    }

    /// <summary>Ids of the products, by place.</summary>
    public List<string> ProductIds
    {
        get
        {
            // Counts up to the first missing key: with only Product00.ID and Product01.ID saved,
            // the list has two ids.
            var ids = new List<string>();
            while (Active.HasItemKey(_id, IdKey(ids.Count))) ids.Add(Active.GetItemString(_id, IdKey(ids.Count), ""));
            return ids;
        }
        set
        {
            for (int i = 0; i < value.Count; i++) Active.SetItemString(_id, IdKey(i), value[i]);
        }
    }

    private static UserData Active => ProjectManager.I.Market.ActiveBackendData;

    private static UserData Fallback => ProjectManager.I.Market.FallbackBackendData;

    /// <summary>
    /// A place without a saved mark counts as bought, so newly drawn products need SetPurchased
    /// with false.
    /// </summary>
    public bool IsPurchased(int place) => Active.GetItemBool(_id, PurchasedKey(place), true);

    public void SetPurchased(int place, bool value) => Active.SetItemBool(_id, PurchasedKey(place), value);

    /// <summary>Copies the values of older saves, which have short keys and another id.</summary>
    public void UpdateData()
    {
        if (Active.HasItem(_id)) return;
        foreach (var (former, key) in FormerKeys)
            if (!SavedKeys.Copy(Active, assetId, former, Active, _id, key)) SavedKeys.Copy(Fallback, assetId, former, Active, _id, key);
        string ids = Active.GetItemString(assetId, "pi", Fallback.GetItemString(assetId, "pi", ""));
        if (ids.Length == 0) return;
        // For a Loft shelf, "a:b" fills places 0 and 1, whose marks come from Loft.00 and Loft.01.
        ProductIds = [.. ids.Split(':')];
        for (int i = 0; i < ProductIds.Count; i++)
            if (!SavedKeys.Copy(Active, $"{type}.{i:D2}", "ip", Active, _id, PurchasedKey(i))) SavedKeys.Copy(Fallback, $"{type}.{i:D2}", "ip", Active, _id, PurchasedKey(i));
    }

    private static string IdKey(int place) => $"Product{place:D2}.ID";

    private static string PurchasedKey(int place) => $"Product{place:D2}.IsPurchased";
}
