namespace Stellan.Beta;

/// <summary>What is kept about an offer.</summary>
public sealed class PopupAssetInstanceData(string assetId)
{
    private const string VersionKey = "Version", IsActiveKey = "IsActive", CountKey = "Count", ShowCountKey = "ShowCount", StartKey = "Start", FormerActiveKey = "Active";

    // Other features keep their items in the same storage.
    private readonly string _id = "Offer." + assetId;

    public int Version
    {
        get => Storage.GetItemInt(_id, VersionKey, 0);
        set => Storage.SetItemInt(_id, VersionKey, value);
    }

    public bool IsActive
    {
        get => Storage.GetItemBool(_id, IsActiveKey, false);
        set => Storage.SetItemBool(_id, IsActiveKey, value);
    }

    public int InvokeCount
    {
        get => Storage.GetItemInt(_id, CountKey, 0);
        set => Storage.SetItemInt(_id, CountKey, value);
    }

    public int ShowCount
    {
        get => Storage.GetItemInt(_id, ShowCountKey, 0);
        set => Storage.SetItemInt(_id, ShowCountKey, value);
    }

    public DateTime StartDateTime
    {
        get => Storage.GetItemDateTime(_id, StartKey, DateTime.MinValue);
        set => Storage.SetItemDateTime(_id, StartKey, DateTime.SpecifyKind(value, DateTimeKind.Utc));
    }

    private static UserData Storage => ProjectManager.I.Popup.BackendData;

    /// <summary>Older saves had a flag for "shown" and one for "gone" in place of one for "runs".</summary>
    public void UpdateData()
    {
        SavedKeys.Copy(Storage, _id, "adt", Storage, _id, StartKey);
        if (!Storage.HasItemKey(_id, FormerActiveKey) && Storage.GetItemBool(_id, "ii", false))
        {
            Storage.SetItemBool(_id, FormerActiveKey, !Storage.GetItemBool(_id, "if", false));
            if (InvokeCount == 0) InvokeCount = 1;
        }
        SavedKeys.Copy(Storage, _id, FormerActiveKey, Storage, _id, IsActiveKey);
    }
}
