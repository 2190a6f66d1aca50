namespace Stellan.Beta;

public readonly record struct UIReviewThisGameRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Asks for a review in the store.</summary>
public sealed class UIReviewThisGamePopup : AbstractUIPopupCanvas<UIReviewThisGamePopup, UIReviewThisGameRegistry>
{
    public void Confirm()
    {
        if (!IsActive) return;
        PlatformSettings.Active.OpenReviewPage();
        IsActive = false;
    }

    protected override void ConstructPopup() { }
}
