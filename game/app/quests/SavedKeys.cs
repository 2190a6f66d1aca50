namespace Stellan.Alpha;

/// <summary>Brings values of older saves to where they are kept now.</summary>
internal static class SavedKeys
{
    /// <summary>Gives an item its present name, unless there is one of that name.</summary>
    public static void Move(UserData storage, string formerId, string id)
    {
        if (storage.HasItem(id) || !storage.TryGetItem(formerId, out var item)) return;
        storage.RemoveItem(formerId);
        item.id = id;
        storage.TrySetItem(item);
    }

    /// <summary>Copies a value of any kind unless there is a newer one. False when there is none to copy.</summary>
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
