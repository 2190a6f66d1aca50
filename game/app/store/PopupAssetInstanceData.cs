namespace Stellan.Beta;

/// <summary>The saved values of an offer.</summary>
public sealed class PopupAssetInstanceData(string assetId)
{
    private const string VersionKey = "Version", IsActiveKey = "IsActive", CountKey = "Count", ShowCountKey = "ShowCount", StartKey = "Start", FormerActiveKey = "Active";

    public int Version
    {
        get => Storage.GetItemInt(assetId, VersionKey, 0);
        set => Storage.SetItemInt(assetId, VersionKey, value);
    }

    public bool IsActive
    {
        get => Storage.GetItemBool(assetId, IsActiveKey, false);
        set => Storage.SetItemBool(assetId, IsActiveKey, value);
    }

    public int InvokeCount
    {
        get => Storage.GetItemInt(assetId, CountKey, 0);
        set => Storage.SetItemInt(assetId, CountKey, value);
    }

    public int ShowCount
    {
        get => Storage.GetItemInt(assetId, ShowCountKey, 0);
        set => Storage.SetItemInt(assetId, ShowCountKey, value);
    }

    public DateTime StartDateTime
    {
        get => Storage.GetItemDateTime(assetId, StartKey, DateTime.MinValue);
        set => Storage.SetItemDateTime(assetId, StartKey, DateTime.SpecifyKind(value, DateTimeKind.Utc));
    }

    private static UserData Storage => ProjectManager.I.Popup.BackendData;

    /// <summary>
    /// Copies the values of older saves. They have two flags, for an offer that was shown and for one that has ended, instead of one for a
    /// running offer.
    /// </summary>
    public void UpdateData()
    {
        SavedKeys.Move(Storage, "Offer." + assetId, assetId);
        SavedKeys.Copy(Storage, assetId, "adt", Storage, assetId, StartKey);
        if (!Storage.HasItemKey(assetId, FormerActiveKey) && Storage.GetItemBool(assetId, "ii", false))
        {
            Storage.SetItemBool(assetId, FormerActiveKey, !Storage.GetItemBool(assetId, "if", false));
            if (InvokeCount == 0) InvokeCount = 1;
        }
        SavedKeys.Copy(Storage, assetId, FormerActiveKey, Storage, assetId, IsActiveKey);
    }
}
