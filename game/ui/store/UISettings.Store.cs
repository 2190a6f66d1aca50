namespace Stellan.Beta;

// Screens for goods, offers, passes and the earnings of absent players.
public sealed partial class UISettings
{
    /// <summary>The loot box, and the ways to open it.</summary>
    [Authored] public Lazy<UILootDisplay?>? lootPopup;

    /// <summary>Shows the loft's shelf.</summary>
    [Authored] public Lazy<UILoftPopup?>? loftPopup;

    /// <summary>Shows the ore trader's shelf.</summary>
    [Authored] public Lazy<UIOrePopup?>? orePopup;

    /// <summary>Shows the pub's shelf.</summary>
    [Authored] public Lazy<UIPubPopup?>? pubPopup;

    /// <summary>Offers new goods for a shelf.</summary>
    [Authored] public Lazy<UIMarketResetPopup?>? marketResetPopup;

    /// <summary>The question before gems replace tickets, or before a product costs many gems.</summary>
    [Authored] public Lazy<UIConfirmPopup?>? gemQuestion;

    /// <summary>Sells the removal of adverts.</summary>
    [Authored] public Lazy<UIRemoveAdPopup?>? removeAdPopup;

    /// <summary>Lets trials begin automatically.</summary>
    [Authored] public Lazy<UIBossTryPackagePopup?>? bossTryPackagePopup;

    /// <summary>Sells packs that help to find and to raise artifacts.</summary>
    [Authored] public Lazy<UIArtifactPackagePopup?>? artifactPackagePopup;

    /// <summary>Lists the running offers, beginning with those that end first.</summary>
    [Authored] public Lazy<UIPopupListDisplay?>? popupListDisplay;

    /// <summary>Show the passes. The first one is opened from most places, and the second one from the map.</summary>
    [Authored] public Lazy<UIBattlepassDisplay?>? battlepassDisplay, battlepass2Display;

    /// <summary>The stores for what the player wins in duels and on expeditions.</summary>
    [Authored] public Lazy<UICustomStorePopup?>? arenaStorePopup, roguelikeStorePopup;

    /// <summary>Greets players who come back, and pays what the lanes have earned.</summary>
    [Authored] public Lazy<UIOfflineRewardPopup?>? offlineRewardPopup;

    public void OpenLootPopup() => UILootDisplay.Open(new UILootRegistry(Template(lootPopup)));

    public void OpenLoftPopup() => UILoftPopup.Open(new UILoftRegistry(Template(loftPopup)));

    public void OpenOrePopup() => UIOrePopup.Open(new UIOreRegistry(Template(orePopup)));

    public void OpenPubPopup() => UIPubPopup.Open(new UIPubRegistry(Template(pubPopup)));

    public void OpenMarketResetPopup(UIMarketPopupCollectionController collectionController) =>
        UIMarketResetPopup.Open(new UIMarketResetRegistry(Template(marketResetPopup), collectionController));

    public void OpenGemQuestion(string title, string message, Action confirmCallback) =>
        UIConfirmPopup.Open(new UIConfirmPopupRegistry(Template(gemQuestion), title, message, confirmCallback, null, false));

    public void OpenRemoveAdPopup() => UIRemoveAdPopup.Open(new UIRemoveAdRegistry(Template(removeAdPopup)));

    public void OpenBossTryPackagePopup() => UIBossTryPackagePopup.Open(new UIBossTryPackageRegistry(Template(bossTryPackagePopup)));

    public void OpenArtifactPackagePopup() => UIArtifactPackagePopup.Open(new UIArtifactPackageRegistry(Template(artifactPackagePopup)));

    public void OpenPopupListDisplay(UIPopupListDisplay.Category category) => UIPopupListDisplay.Open(new UIPopupListRegistry(Template(popupListDisplay), category));

    public void OpenBattlepassDisplay(BattlepassType type) => UIBattlepassDisplay.Open(new UIBattlepassRegistry(Template(battlepassDisplay), type));

    /// <summary>
    /// Opens a pass from a button that is marked for all passes. If this pass has no reward to take, the first one that has is shown
    /// instead.
    /// </summary>
    public void OpenWaitingBattlepass(BattlepassType type) => UIBattlepassDisplay.Open(new UIBattlepassRegistry(Template(battlepassDisplay), type, GoesOn: true));

    public void OpenBattlepass2Display() => UIBattlepassDisplay.Open(new UIBattlepassRegistry(Template(battlepass2Display), BattlepassType.Tour));

    /// <summary>Opens the pass of a special place. Its way back leads to the place, if no other one is given.</summary>
    public void OpenTrialBattlepassDisplay(SectorType type, Action? goBack = null) => UIBattlepassDisplay.Open(new UIBattlepassRegistry(Template(battlepassDisplay), type switch
    {
        SectorType.Mine => BattlepassType.Mine,
        SectorType.Tower => BattlepassType.Tower,
        SectorType.Hall => BattlepassType.Hall,
        SectorType.Sanctum => BattlepassType.Sanctum,
        _ => BattlepassType.Tour,
    }, goBack ?? (() => OpenSectorDisplay(type))));

    public void OpenArenaStorePopup() => UICustomStorePopup.Open(new UICustomStoreRegistry(Template(arenaStorePopup)));

    public void OpenRoguelikeStorePopup() => UICustomStorePopup.Open(new UICustomStoreRegistry(Template(roguelikeStorePopup)));

    public AbstractUICanvas OpenOfflineRewardPopup(int minutes) => UIOfflineRewardPopup.Open(new UIPopupOfflineRewardRegistry(Template(offlineRewardPopup), minutes));

    /// <summary>
    /// Opens the popup now, or when the popups before it have closed. If the player left the game in the middle of a trial, its end is
    /// shown first, because the lanes rest until then. If the player has left again meanwhile, that absence is paid as well.
    /// </summary>
    public void BufferOfflineRewardPopup(int minutes) => ProjectManager.I.UI.AddCanvasToBuffer(Turn.Reward,
        () => OpenOfflineRewardPopup(Math.Max(minutes, ProjectManager.I.OfflineReward.UnpaidMinutes)),
        static () => !UISectorAutoTryPopup.IsValid && GameSlotFactory.Instance.Instances[SettingHub.I.GameSlot.tours[0].Id].Owner.IsActive);
}
