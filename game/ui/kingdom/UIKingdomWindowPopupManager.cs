namespace Stellan.Beta;

/// <summary>Shows a button for each kind of offers while there is one.</summary>
public sealed class UIKingdomWindowPopupManager : Component, IPingReceiver
{
    public enum Category
    {
        Dynamic = 0,
        Generic = 1,
    }

    /// <summary>
    /// The buttons for offers that depend on the player's actions, for those that are shown for the first time, and for those that are
    /// shown again.
    /// </summary>
    [Authored(Required = true)] public SceneObject dynamic, genericStart, genericReturn;

    public static Category GetCategory(PopupAssetInstance popup) => popup.PopupType == PopupAsset.PopupType.Generic ? Category.Generic : Category.Dynamic;

    public void Refresh(Category category)
    {
        if (category == Category.Dynamic) dynamic.ActiveSelf = IsAny(static p => p.PopupType == PopupAsset.PopupType.Dynamic);
        else
        {
            genericStart.ActiveSelf = IsAny(static p => p is { PopupType: PopupAsset.PopupType.Generic, IsStart: true });
            genericReturn.ActiveSelf = IsAny(static p => p is { PopupType: PopupAsset.PopupType.Generic, IsStart: false });
        }
    }

    protected override void OnEnable()
    {
        Refresh(Category.Dynamic);
        Refresh(Category.Generic);
        this.Listen<PopupValidated>(OnValidated);
        this.Listen<PopupInvalidated>(OnInvalidated);
    }

    private static bool IsAny(Func<PopupAssetInstance, bool> isMeant) => DataHub.Popups.Any(p => p.IsActive && isMeant(p));

    private bool OnValidated(PopupValidated message) => RefreshOf(message.assetInstanceID);

    private bool OnInvalidated(PopupInvalidated message) => RefreshOf(message.assetInstanceID);

    private bool RefreshOf(string id)
    {
        if (DataHub.Popups.FirstOrDefault(p => p.ID == id) is { } popup) Refresh(GetCategory(popup));
        return true;
    }
}
