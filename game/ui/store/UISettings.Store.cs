namespace Stellan.Beta;

// Goods, offers, passes and pay for time away.
public sealed partial class UISettings
{
    /// <summary>The loot box, and the ways to open it.</summary>
    [Authored] public Lazy<UILootDisplay?>? lootDisplay;

    /// <summary>The loft's shelf.</summary>
    [Authored] public Lazy<UILoftPopup?>? loftPopup;

    /// <summary>The ore trader's shelf.</summary>
    [Authored] public Lazy<UIOrePopup?>? orePopup;

    /// <summary>The pub's shelf.</summary>
    [Authored] public Lazy<UIPubPopup?>? pubPopup;

    /// <summary>New goods for a shelf.</summary>
    [Authored] public Lazy<UIMarketResetPopup?>? marketResetPopup;

    /// <summary>The question before gems stand in for tickets, or many pay for a product.</summary>
    [Authored] public Lazy<UIConfirmPopup?>? gemQuestion;

    /// <summary>Takes the adverts away.</summary>
    [Authored] public Lazy<UIRemoveAdPopup?>? removeAdPopup;

    /// <summary>Lets trials begin by themselves.</summary>
    [Authored] public Lazy<UIBossTryPackagePopup?>? bossTryPackagePopup;

    /// <summary>What helps to find and to raise artifacts.</summary>
    [Authored] public Lazy<UIArtifactPackagePopup?>? artifactPackagePopup;

    /// <summary>The offers that run, those that end first above.</summary>
    [Authored] public Lazy<UIPopupListDisplay?>? popupListDisplay;

    /// <summary>The passes, as they open from most places and from the map.</summary>
    [Authored] public Lazy<UIBattlepassDisplay?>? battlepassDisplay, battlepass2Display;

    /// <summary>The stores for what duels and expeditions bring.</summary>
    [Authored] public Lazy<UICustomStorePopup?>? arenaStorePopup, roguelikeStorePopup;

    /// <summary>Greets who comes back.</summary>
    [Authored] public Lazy<UIOfflineRewardPopup?>? offlineRewardPopup;

    public void OpenLootPopup() => UILootDisplay.Open(new UILootRegistry(Template(lootDisplay)));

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

    /// <summary>For a door that is marked for all passes: when that one has nothing to take, the first that has.</summary>
    public void OpenWaitingBattlepass(BattlepassType type) => UIBattlepassDisplay.Open(new UIBattlepassRegistry(Template(battlepassDisplay), type, GoesOn: true));

    public void OpenBattlepass2Display() => UIBattlepassDisplay.Open(new UIBattlepassRegistry(Template(battlepass2Display), BattlepassType.Tour));

    /// <summary>The pass of a trial place, and the way back there, or to the place that was shown.</summary>
    public void OpenTrialBattlepassDisplay(SectorType type, SectorType? back = null) => UIBattlepassDisplay.Open(new UIBattlepassRegistry(Template(battlepassDisplay), type switch
    {
        SectorType.Mine => BattlepassType.Mine,
        SectorType.Tower => BattlepassType.Tower,
        SectorType.Hall => BattlepassType.Hall,
        SectorType.Sanctum => BattlepassType.Sanctum,
        _ => BattlepassType.Tour,
    }, () => OpenSectorDisplay(back ?? type)));

    public void OpenArenaStorePopup() => UICustomStorePopup.Open(new UICustomStoreRegistry(Template(arenaStorePopup)));

    public void OpenRoguelikeStorePopup() => UICustomStorePopup.Open(new UICustomStoreRegistry(Template(roguelikeStorePopup)));

    public AbstractUICanvas OpenOfflineRewardPopup(int minutes) => UIOfflineRewardPopup.Open(new UIPopupOfflineRewardRegistry(Template(offlineRewardPopup), minutes));

    /// <summary>Opens it now, or when the popups before it have closed. Whoever left the machine in the middle of a fight sees its end first: the lanes rest until then.</summary>
    public void BufferOfflineRewardPopup(int minutes) => ProjectManager.I.UI.AddCanvasToBuffer(Turn.Reward, () => OpenOfflineRewardPopup(minutes),
        static () => !UISectorAutoTryPopup.IsValid && GameSlotFactory.Instance.Instances[SettingHub.I.GameSlot.tours[0].Id].Owner.IsActive);
}
