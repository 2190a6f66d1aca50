/*
 * Gives a storage access to the things kept in SaveData.xd under their ids. Reads by key go
 * through TryGetItem and fall back to the caller's default without creating anything. Writes by
 * key go through Changed, which marks the storage dirty and lets Allocate create a missing item.
 * Deletions mark it dirty only if the item exists.
 */
namespace Corvane.Halcyte.FactoryTypes;

// Items: the saved data of things that the player owns, by id.
public sealed partial class UserData
{
    /// <summary>
    /// The dictionary is created with an ordinal comparer, so ids that differ only in case name
    /// different items.
    /// </summary>
    public bool HasItem(string itemId) => SaveData.xd.ContainsKey(itemId);

    public bool TryGetItem(string itemId, [System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out UserDataChunkItem item) => SaveData.xd.TryGetValue(itemId, out item);

    /// <summary>Adds an item or replaces the one with the same id. Always returns true.</summary>
    public bool TrySetItem(UserDataChunkItem item)
    {
        // Stores the caller's object itself under the id it has now. If its id changes later, the
        // entry stays under the old key.
        SaveData.xd[item.id] = item;
        SetDirty();
        return true;
    }

    public bool RemoveItem(UserDataChunkItem item) => RemoveItem(item.id);

    public bool RemoveItem(string itemId)
    {
        // An unknown id returns false and leaves the storage unmarked, so nothing is saved for it.
        if (!SaveData.xd.Remove(itemId)) return false;
        SetDirty();
        return true;
    }

    /// <summary>Passes an item to the action. A missing item is created.</summary>
    public void AllocateItem(string itemId, Action<UserDataChunkItem>? action)
    {
        // The item is created even if the action is null, so such a call just ensures that it
        // exists.
        var item = Allocate(itemId);
        action?.Invoke(item);
    }

    public bool HasItemKey(string itemId, string key) => TryGetItem(itemId, out var item) && item.HasKeyInternally(key);

    public void DeleteItemKey(string itemId, string key)
    {
        if (!TryGetItem(itemId, out var item)) return;
        // An existing item is marked as changed even if it did not hold the key.
        item.DeleteKeyInternally(key);
        SetDirty();
    }

    /// <summary>Deletes the item's values by key. Its lists stay.</summary>
    public void DeleteAllItemKeys(string itemId)
    {
        if (!TryGetItem(itemId, out var item)) return;
        item.DeleteAllKeysInternally();
        SetDirty();
    }

    /// <summary>
    /// The default covers a missing item here, and is also handed to the item's own getter for the
    /// key.
    /// </summary>
    public bool GetItemBool(string itemId, string key, bool valueDefault) => TryGetItem(itemId, out var item) ? item.GetBoolInternally(key, valueDefault) : valueDefault;
    public int GetItemInt(string itemId, string key, int valueDefault) => TryGetItem(itemId, out var item) ? item.GetIntInternally(key, valueDefault) : valueDefault;
    public float GetItemFloat(string itemId, string key, float valueDefault) => TryGetItem(itemId, out var item) ? item.GetFloatInternally(key, valueDefault) : valueDefault;
    public string GetItemString(string itemId, string key, string valueDefault) => TryGetItem(itemId, out var item) ? item.GetStringInternally(key, valueDefault) : valueDefault;
    public long GetItemLong(string itemId, string key, long valueDefault) => TryGetItem(itemId, out var item) ? item.GetLongInternally(key, valueDefault) : valueDefault;
    public double GetItemDouble(string itemId, string key, double valueDefault) => TryGetItem(itemId, out var item) ? item.GetDoubleInternally(key, valueDefault) : valueDefault;
    public DateTime GetItemDateTime(string itemId, string key, DateTime valueDefault) => TryGetItem(itemId, out var item) ? item.GetDateTimeInternally(key, valueDefault) : valueDefault;

    /// <summary>Returns the number under the key. Anything else, such as a damaged text or a number below 0, counts as 0.</summary>
    public long GetItemCount(string itemId, string key) => long.TryParse(GetItemString(itemId, key, ""), CultureInfo.InvariantCulture, out long count) ? Math.Max(0, count) : 0;

    /// <summary>
    /// Changed runs before the setter, so writing the value that is already there still marks the
    /// storage dirty.
    /// </summary>
    public void SetItemBool(string itemId, string key, bool value) => Changed(itemId).SetBoolInternally(key, value);
    public void SetItemInt(string itemId, string key, int value) => Changed(itemId).SetIntInternally(key, value);
    public void SetItemFloat(string itemId, string key, float value) => Changed(itemId).SetFloatInternally(key, value);
    public void SetItemString(string itemId, string key, string value) => Changed(itemId).SetStringInternally(key, value);
    public void SetItemLong(string itemId, string key, long value) => Changed(itemId).SetLongInternally(key, value);
    public void SetItemDouble(string itemId, string key, double value) => Changed(itemId).SetDoubleInternally(key, value);
    public void SetItemDateTime(string itemId, string key, DateTime value) => Changed(itemId).SetDateTimeInternally(key, value);

    /// <summary>
    /// Returns the stored object, not a copy, so what callers write to it lands in the storage. A
    /// new item is registered through TrySetItem before it is returned.
    /// </summary>
    private UserDataChunkItem Allocate(string itemId)
    {
        if (TryGetItem(itemId, out var item)) return item;
        item = UserDataChunkItem.CreateItem(itemId);
        TrySetItem(item);
        return item;
    }

    private UserDataChunkItem Changed(string itemId)
    {
        // Needed for items that already exist, because Allocate marks the storage only when it
        // creates one.
        SetDirty();
        return Allocate(itemId);
    }
}
