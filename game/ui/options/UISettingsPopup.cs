namespace Stellan.Beta;

public readonly record struct UISettingsRegistry(SceneObject Prefab, int TabIndex) : IUICanvasRegistry;

/// <summary>What the player can set, on tabs.</summary>
public sealed class UISettingsPopup : AbstractUIPopupCanvas<UISettingsPopup, UISettingsRegistry>
{
    /// <summary>Chooses which settings are shown.</summary>
    [Authored(Required = true)] public TabGroup toggleGroup;

    /// <summary>Leads to the page on which codes are redeemed; hidden where there are none.</summary>
    [Authored] public SceneObject? coupon;

    /// <summary>Leads to the support.</summary>
    [Authored] public SceneObject? contact_android;

    /// <summary>Leads to the support on the other phone platform.</summary>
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
