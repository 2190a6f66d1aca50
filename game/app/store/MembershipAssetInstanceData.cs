namespace Stellan.Beta;

/// <summary>
/// The saved values of a pass. The states contain a "1" for each level whose reward has been taken, and a "0" for the others.
/// </summary>
public sealed class MembershipAssetInstanceData(string assetId)
{
    private const string NormalIndexKey = "NormalIndex", SpecialIndexKey = "SpecialIndex", NormalStatesKey = "NormalStates", SpecialStatesKey = "SpecialStates";

    private static readonly (string Former, string Key)[] FormerKeys = [("fi", NormalIndexKey), ("pi", SpecialIndexKey), ("frs", NormalStatesKey), ("srs", SpecialStatesKey)];

    private readonly string _id = assetId + "@Membership";

    /// <summary>Index of the last level whose reward had been taken, from older saves; -1 if there is none.</summary>
    public int NormalIndex => Active.GetItemInt(_id, NormalIndexKey, -1);

    /// <inheritdoc cref="NormalIndex"/>
    public int SpecialIndex => Active.GetItemInt(_id, SpecialIndexKey, -1);

    public string NormalStates
    {
        get => Active.GetItemString(_id, NormalStatesKey, "");
        set => Active.SetItemString(_id, NormalStatesKey, value);
    }

    public string SpecialStates
    {
        get => Active.GetItemString(_id, SpecialStatesKey, "");
        set => Active.SetItemString(_id, SpecialStatesKey, value);
    }

    private static UserData Active => ProjectManager.I.Membership.ActiveBackendData;

    /// <summary>Copies the values of older saves, which have short keys and another id.</summary>
    public void UpdateData()
    {
        if (Active.HasItem(_id)) return;
        foreach (var (former, key) in FormerKeys)
            if (!SavedKeys.Copy(Active, assetId, former, Active, _id, key)) SavedKeys.Copy(ProjectManager.I.Membership.FallbackBackendData, assetId, former, Active, _id, key);
    }
}
