namespace Stellan.Beta;

public readonly record struct UIReviewThisGameRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Asks the player to review the game in the store.</summary>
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
