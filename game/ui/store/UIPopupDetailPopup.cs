namespace Stellan.Beta;

public readonly record struct UIPopupDetailRegistry(SceneObject Prefab, string assetInstanceID, bool HasComeByItself = false) : IUICanvasRegistry;

/// <summary>Shows an offer. Closes when the offer ends or has been bought.</summary>
public sealed class UIPopupDetailPopup : AbstractUIPopupCanvas<UIPopupDetailPopup, UIPopupDetailRegistry>
{
    /// <summary>Provides the offer, with the time that is left, to everything below it.</summary>
    [Authored(Required = true)] public PopupContextHolder popupContextHolder;

    /// <summary>Provides the product to everything below it.</summary>
    [Authored(Required = true)] public ProductContextHolder productContextHolder;

    /// <summary>Returns whether the player sees the product in an offer that has opened by itself.</summary>
    public static bool HasBrought(ProductAssetInstance product) =>
        World.FindAll<UIPopupDetailPopup>().Any(p => p is { IsActive: true, Registry.HasComeByItself: true } && DataHub.Popups[p.Registry.assetInstanceID]?.Product == product);

    protected override void ConstructPopup()
    {
        Listen<PopupInvalidated>(OnInvalidated);
        launchAction += () =>
        {
            var offer = DataHub.Popups[Registry.assetInstanceID];
            popupContextHolder.SetContext(offer);
            productContextHolder.SetContext(offer?.Product);
        };
    }

    private bool OnInvalidated(PopupInvalidated message)
    {
        if (message.assetInstanceID != Registry.assetInstanceID) return false;
        IsActive = false;
        return true;
    }
}
