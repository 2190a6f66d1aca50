namespace Stellan.Beta;

public readonly record struct UISettingsRegistry(SceneObject Prefab, int TabIndex) : IUICanvasRegistry;

/// <summary>Shows the player's settings on several tabs.</summary>
public sealed class UISettingsPopup : AbstractUIPopupCanvas<UISettingsPopup, UISettingsRegistry>
{
    /// <summary>Chooses the tab.</summary>
    [Authored(Required = true)] public TabGroup toggleGroup;

    /// <summary>Leads to the page on which coupons are redeemed. Hidden if there are none.</summary>
    [Authored] public SceneObject? coupon;

    /// <summary>Leads to support.</summary>
    [Authored] public SceneObject? contact_android;

    /// <summary>Leads to support on the other phone platform.</summary>
    [Authored] public SceneObject? contact_ios;

    protected override void ConstructPopup() => launchAction += () =>
    {
        Show(contact_android, true);
        Show(contact_ios, false);
        Show(coupon, FablewickTitleDatabase.Instance.ServerState != AppSettings.ServerStateType.Validation);
        toggleGroup.Select(Registry.TabIndex);
    };

    private static void Show(SceneObject? entry, bool isShown)
    {
        if (entry != null) entry.ActiveSelf = isShown;
    }
}
