namespace Wendmoor.Fablewick;

/// <summary>The saved values of the current goal, in the same item as those of the module.</summary>
public sealed class GuideAssetInstanceData(ProjectManager.GuideModule module)
{
    private const string Id = ProjectManager.GuideModule.GuideModuleData.Id;

    public bool IsAchieved
    {
        get => Active.GetItemBool(Id, nameof(IsAchieved), false);
        set => Active.SetItemBool(Id, nameof(IsAchieved), value);
    }

    public bool IsComplete
    {
        get => Active.GetItemBool(Id, nameof(IsComplete), false);
        set => Active.SetItemBool(Id, nameof(IsComplete), value);
    }

    public string Detail
    {
        get => Active.GetItemString(Id, nameof(Detail), "");
        set => Active.SetItemString(Id, nameof(Detail), value);
    }

    private UserData Active => module.ActiveBackendData;

    private UserData Fallback => module.FallbackBackendData;

    /// <summary>Copies the values of older saves, which have short keys.</summary>
    public void UpdateData()
    {
        Update("ica", nameof(IsAchieved), (data, key) => IsAchieved = data.GetBool(key, false));
        Update("icc", nameof(IsComplete), (data, key) => IsComplete = data.GetBool(key, false));
        Update("cd", nameof(Detail), (data, key) => Detail = data.GetString(key, ""));
    }

    /// <summary>
    /// Copies a value from an older save. In the oldest ones, an item has the key as its name, and the value is outside of all items.
    /// </summary>
    private void Update(string oldKey, string newKey, Action<UserData, string> copyOldest)
    {
        if (Active.HasItemKey(Id, newKey) || SavedKeys.Copy(Active, Id, oldKey, Active, Id, newKey)) return;
        if (Fallback.HasItem(oldKey)) copyOldest(Fallback, oldKey);
    }
}
