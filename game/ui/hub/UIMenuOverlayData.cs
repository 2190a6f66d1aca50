namespace Stellan.Beta;

/// <summary>The menu's highlights as they are saved, beside the flags of open features. All are on at first.</summary>
public sealed class UIMenuOverlayData
{
    public const string World = "IsWorldHighlighted", Kingdom = "IsKingdomHighlighted", Store = "IsStoreHighlighted";

    /// <summary>The item that holds them.</summary>
    public const string Id = "Menu";

    private const string FormerId = "ui";

    private static readonly (string Key, string LegacyKey)[] Keys = [(World, "iwoh"), (Kingdom, "ikih"), (Store, "isth")];

    private static UserData Active => ProjectManager.I.UI.ActiveBackendData;

    private static UserData Fallback => ProjectManager.I.UI.FallbackBackendData;

    public bool this[string key]
    {
        get => Active.GetItemBool(Id, key, true);
        set => Active.SetItemBool(Id, key, value);
    }

    public void UpdateData()
    {
        Update0000();
        Update0001();
    }

    /// <summary>Short keys become whole words.</summary>
    private static void Update0000()
    {
        if (Active.HasItem(FormerId)) return;
        foreach (var (key, legacyKey) in Keys)
            if (Fallback.HasItemKey(FormerId, legacyKey)) Active.SetItemBool(FormerId, key, Fallback.GetItemBool(FormerId, legacyKey, true));
    }

    /// <summary>The highlights get an item of their own.</summary>
    private static void Update0001()
    {
        if (Active.HasItem(Id)) return;
        foreach (var (key, _) in Keys)
            if (Active.HasItemKey(FormerId, key)) Active.SetItemBool(Id, key, Active.GetItemBool(FormerId, key, true));
    }
}
