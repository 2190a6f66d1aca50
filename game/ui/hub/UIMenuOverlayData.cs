namespace Stellan.Beta;

/// <summary>The saved highlights of the menu, which are stored beside the flags of open features. At first, all of them are on.</summary>
public sealed class UIMenuOverlayData
{
    public const string World = "IsWorldHighlighted", Kingdom = "IsKingdomHighlighted", Store = "IsStoreHighlighted";

    /// <summary>ID of the item that contains the highlights.</summary>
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

    /// <summary>Replaces the short keys of former versions by whole words.</summary>
    private static void Update0000()
    {
        if (Active.HasItem(FormerId)) return;
        foreach (var (key, legacyKey) in Keys)
            if (Fallback.HasItemKey(FormerId, legacyKey)) Active.SetItemBool(FormerId, key, Fallback.GetItemBool(FormerId, legacyKey, true));
    }

    /// <summary>Moves the highlights to an item of their own.</summary>
    private static void Update0001()
    {
        if (Active.HasItem(Id)) return;
        foreach (var (key, _) in Keys)
            if (Active.HasItemKey(FormerId, key)) Active.SetItemBool(Id, key, Active.GetItemBool(FormerId, key, true));
    }
}
