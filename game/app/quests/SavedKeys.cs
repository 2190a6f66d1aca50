namespace Stellan.Alpha;

/// <summary>Brings values of older saves to where they are kept now.</summary>
internal static class SavedKeys
{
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
