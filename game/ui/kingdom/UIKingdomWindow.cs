/*
 * Passes each request to open a feature on to the UI settings of SettingHub, except buffs, which
 * go through the buff manager. The window keeps no state and doesn't check here whether a feature
 * is unlocked.
 */
namespace Stellan.Beta;

public readonly record struct UIKingdomRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Shows the kingdom's houses, each of which leads to a feature.</summary>
public sealed class UIKingdomWindow : AbstractUIWindowCanvas<UIKingdomWindow, UIKingdomRegistry>
{
    /// <summary>
    /// Read anew at each call, so the window never holds on to an earlier settings object.
    /// </summary>
    private static UISettings Router => SettingHub.I.UI;

    public void OpenCollectiblesDisplay() => Router.OpenCollectiblesDisplay();

    public void OpenLootPopup() => Router.OpenLootPopup();

    public void OpenLoftPopup() => Router.OpenLoftPopup();

    public void OpenOrePopup() => Router.OpenOrePopup();

    public void OpenPubPopup() => Router.OpenPubPopup();

    public void OpenRemoveAdPopup() => Router.OpenRemoveAdPopup();

    /// <summary>
    /// Opens the same display as the next two methods; only the category differs, in step with the
    /// three offer buttons of UIKingdomWindowPopupManager.
    /// </summary>
    public void OpenDynamicListDisplay() => Router.OpenPopupListDisplay(UIPopupListDisplay.Category.Dynamic);

    public void OpenGenericStartListDisplay() => Router.OpenPopupListDisplay(UIPopupListDisplay.Category.GenericStart);

    public void OpenGenericReturnListDisplay() => Router.OpenPopupListDisplay(UIPopupListDisplay.Category.GenericReturn);

    public void OpenQuestDisplay() => Router.OpenQuestDisplay();

    public void OpenVillagePopup() => SettingHub.I.UI.OpenVillagePopup();

    public void OpenBuffsPopup() => StellanManager.I.Buff.OpenPopup();

    public void OpenMailboxPopup() => Router.OpenMailboxPopup();

    public void OpenBattlepassDisplay() => Router.OpenBattlepassDisplay(BattlepassType.Tour);

    public void OpenStampPopup(StampAsset stamp) => Router.OpenStampPopup(stamp);

    public void OpenLeaderboard(AbstractLeaderboardAsset leaderboard) => Router.OpenLeaderboardPopup(leaderboard);

    /// <summary>Returns to the home screen.</summary>
    public override bool Escape()
    {
        // Leaves by opening another window, and returns true whatever the router does.
        Router.OpenToursWindow();
        return true;
    }

    /// <summary>
    /// Empty, because this class has no fields to fill and listens to no events.
    /// </summary>
    protected override void ConstructWindow() { }
}
