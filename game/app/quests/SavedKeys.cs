namespace Stellan.Alpha;

/// <summary>Moves and copies values from older saves to their current places.</summary>
internal static class SavedKeys
{
    /// <summary>Renames an item, unless there already is one with the new name.</summary>
    public static void Move(UserData storage, string formerId, string id)
    {
        if (storage.HasItem(id) || !storage.TryGetItem(formerId, out var item)) return;
        storage.RemoveItem(formerId);
        item.id = id;
        storage.TrySetItem(item);
    }

    /// <summary>Copies a value of any type, unless there already is a newer one. Returns false if there is nothing to copy.</summary>
    public static bool Copy(UserData from, string fromId, string fromKey, UserData to, string toId, string toKey)
    {
        if (!from.TryGetItem(fromId, out var item) || !item.HasKeyInternally(fromKey)) return false;
        if (to.HasItemKey(toId, toKey)) return true;
        if (item.xb?.TryGetValue(fromKey, out bool flag) == true) to.SetItemBool(toId, toKey, flag);
        else if (item.xi?.TryGetValue(fromKey, out int number) == true) to.SetItemInt(toId, toKey, number);
        else if (item.xs?.TryGetValue(fromKey, out string? text) == true) to.SetItemString(toId, toKey, text);
        return true;
    }
}
