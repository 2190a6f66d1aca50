namespace Stellan.Beta;

public readonly record struct UIPopupDetailRegistry(SceneObject Prefab, string assetInstanceID, bool HasComeByItself = false) : IUICanvasRegistry;

/// <summary>One offer. It closes when the offer ends or is bought.</summary>
public sealed class UIPopupDetailPopup : AbstractUIPopupCanvas<UIPopupDetailPopup, UIPopupDetailRegistry>
{
    /// <summary>Shows the offer, with the time that is left, to everything below it.</summary>
    [Authored(Required = true)] public PopupContextHolder popupContextHolder;

    /// <summary>Shows what is sold to everything below it.</summary>
    [Authored(Required = true)] public ProductContextHolder productContextHolder;

    /// <summary>The player sees the product in an offer that he hasn't opened.</summary>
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
