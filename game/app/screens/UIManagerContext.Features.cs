/*
 * Opens the game's features from the user interface, or tells the player why one is still locked.
 * Most of the open methods go through Open, which reads a flag by its name and then either runs
 * the action on the UI settings or calls the matching message method. The message methods pass a
 * text key from the same settings to Refuse, which looks for the goal with that text and chooses
 * between two messages. Nothing is stored here: flags, settings and goals are read anew on each
 * call.
 */
namespace Stellan.DataBind;

// Actions that open the features, and messages for those that are locked.
public sealed partial class UIManagerContext
{
    /// <summary>
    /// Read through the hub on each use, so no reference to the settings is kept here.
    /// </summary>
    private static UISettings Screens => SettingHub.I.UI;

    /// <summary>
    /// The lambda captures the tab index and so can't be static like the ones below, which get all
    /// they need from their parameter. A null index is passed on as it is.
    /// </summary>
    public void OpenShrineWindow(int? tabIndex) => Open("IsShrineUnlocked", ui => ui.OpenShrineWindow(tabIndex), ShowShrineLockedMessage);
    public void OpenSanctumDisplay() => Open("IsSanctumUnlocked", static ui => ui.OpenSectorDisplay(SectorType.Sanctum), ShowSanctumLockedMessage);
    public void OpenHallDisplay() => Open("IsHallUnlocked", static ui => ui.OpenSectorDisplay(SectorType.Hall), ShowHallLockedMessage);
    public void OpenMineDisplay() => Open("IsMineUnlocked", static ui => ui.OpenSectorDisplay(SectorType.Mine), ShowMineLockedMessage);
    public void OpenTowerDisplay() => Open("IsTowerUnlocked", static ui => ui.OpenTowerDisplay(), ShowTowerLockedMessage);
    public void OpenArenaPopup() => Open("IsArenaUnlocked", static ui => ui.OpenArenaLobbyPopup(), ShowArenaLockedMessage);
    public void OpenGoldPopup() => Open("IsGoldUnlocked", static ui => ui.OpenGoldDisplay(), ShowGoldLockedMessage);
    public void OpenRoguelikePopup() => Open("IsRoguelikeUnlocked", static ui => ui.OpenRoguelikeLobbyDisplay(), ShowRoguelikeLockedMessage);
    public void OpenEquipmentDisplay() => Open("IsEquipmentUnlocked", static ui => ui.OpenEquipmentDisplay(-1), ShowEquipmentLockedMessage);
    public void OpenCollectiblesDisplay() => Open("IsCollectiblesUnlocked", static ui => ui.OpenCollectiblesDisplay(), ShowCollectiblesLockedMessage);
    public void OpenArtifactPopup() => Open("IsArtifactUnlocked", static ui => ui.OpenArtifactPopup(), ShowArtifactLockedMessage);
    public void OpenLootPopup() => Open("IsLootUnlocked", static ui => ui.OpenLootPopup(), ShowLootLockedMessage);
    public void OpenLoftPopup() => Open("IsLoftUnlocked", static ui => ui.OpenLoftPopup(), ShowLoftLockedMessage);
    public void OpenPubPopup() => Open("IsPubUnlocked", static ui => ui.OpenPubPopup(), ShowPubLockedMessage);
    public void OpenOrePopup() => Open("IsOreUnlocked", static ui => ui.OpenOrePopup(), ShowOreLockedMessage);
    /// <summary>
    /// The message for this flag is the one with the general upgrade key; the three upgrades below
    /// have messages named after them.
    /// </summary>
    public void OpenGradeLevelUpDisplay() => Open("IsGradeLevelUpUnlocked", static ui => ui.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel), ShowUpgradeLockedMessage);
    public void OpenSkillLevelUpDisplay() => Open("IsSkillLevelUpUnlocked", static ui => ui.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel), ShowSkillLevelUpLockedMessage);
    public void OpenLimitLevelUpDisplay() => Open("IsLimitLevelUpUnlocked", static ui => ui.OpenCharacterUpgradeDisplay(CharacterUpgradeType.LimitLevel), ShowLimitLevelUpLockedMessage);
    public void OpenElementLevelUpDisplay() => Open("IsElementLevelUpUnlocked", static ui => ui.OpenCharacterUpgradeDisplay(CharacterUpgradeType.ElementLevel), ShowElementLevelUpLockedMessage);
    /// <summary>
    /// The three item displays open without reading a flag. A caller that has to respect a lock
    /// must check it first and show the matching item message itself.
    /// </summary>
    public void OpenItemGradeLevelUpDisplay() => Screens.OpenItemUpgradeDisplay(ItemUpgradeType.GradeLevel);
    public void OpenItemLimitLevelUpDisplay() => Screens.OpenItemUpgradeDisplay(ItemUpgradeType.LimitLevel);
    public void OpenItemOptionChangeDisplay() => Screens.OpenItemUpgradeDisplay(ItemUpgradeType.Option);

    /// <summary>
    /// Each key must give the same text as the title of the goal that unlocks the feature, because
    /// Refuse finds the goal by that text. With any other text, the message always names it as a
    /// goal still to be reached.
    /// </summary>
    public void ShowWorldLockedMessage() => Refuse(Screens.worldLockedMsgKey);
    public void ShowKingdomLockedMessage() => Refuse(Screens.kingdomLockedMsgKey);
    public void ShowShrineLockedMessage() => Refuse(Screens.shrineLockedMsgKey);
    public void ShowStoreLockedMessage() => Refuse(Screens.storeLockedMsgKey);
    public void ShowFormationLockedMessage() => Refuse(Screens.formationLockedMsgKey);
    public void ShowSanctumLockedMessage() => Refuse(Screens.sanctumLockedMsgKey);
    public void ShowSanctum2LockedMessage() => Refuse(Screens.sanctum2LockedMsgKey);
    public void ShowHallLockedMessage() => Refuse(Screens.hallLockedMsgKey);
    public void ShowHall2LockedMessage() => Refuse(Screens.hall2LockedMsgKey);
    public void ShowMineLockedMessage() => Refuse(Screens.mineLockedMsgKey);
    public void ShowTowerLockedMessage() => Refuse(Screens.towerLockedMsgKey);
    public void ShowArenaLockedMessage() => Refuse(Screens.arenaLockedMsgKey);
    public void ShowGoldLockedMessage() => Refuse(Screens.goldLockedMsgKey);
    public void ShowRoguelikeLockedMessage() => Refuse(Screens.roguelikeLockedMsgKey);
    public void ShowEquipmentLockedMessage() => Refuse(Screens.equipmentLockedMsgKey);
    public void ShowCollectiblesLockedMessage() => Refuse(Screens.collectiblesLockedMsgKey);
    public void ShowArtifactLockedMessage() => Refuse(Screens.artifactLockedMsgKey);
    public void ShowLootLockedMessage() => Refuse(Screens.lootLockedMsgKey);
    public void ShowLoftLockedMessage() => Refuse(Screens.loftLockedMsgKey);
    public void ShowPubLockedMessage() => Refuse(Screens.pubLockedMsgKey);
    public void ShowOreLockedMessage() => Refuse(Screens.oreLockedMsgKey);
    public void ShowUpgradeLockedMessage() => Refuse(Screens.upgradeLockedMsgKey);
    public void ShowSkillLevelUpLockedMessage() => Refuse(Screens.skillLevelUpLockedMsgKey);
    public void ShowLimitLevelUpLockedMessage() => Refuse(Screens.limitLevelUpLockedMsgKey);
    public void ShowElementLevelUpLockedMessage() => Refuse(Screens.elementLevelUpLockedMsgKey);
    /// <summary>
    /// Uses the general item upgrade key, unlike the limit level and option messages below, whose
    /// keys match their names.
    /// </summary>
    public void ShowItemGradeLevelUpLockedMessage() => Refuse(Screens.itemUpgradeLockedMsgKey);
    public void ShowItemLimitLevelUpLockedMessage() => Refuse(Screens.itemLimitLevelUpLockedMsgKey);
    public void ShowItemOptionChangeLockedMessage() => Refuse(Screens.itemOptionChangeLockedMsgKey);
    public void ShowItemWeaponCraftLockedMessage() => Refuse(Screens.itemWeaponCraftLockedMsgKey);
    public void ShowItemArmorCraftLockedMessage() => Refuse(Screens.itemArmorCraftLockedMsgKey);
    public void ShowNicknameLockedMessage() => Refuse(Screens.nicknameLockedMsgKey);
    /// <summary>
    /// Passes the key itself and skips Refuse, so no goal is looked up and the text isn't put into
    /// a sentence about unlocking.
    /// </summary>
    public void ShowUnderConstruction() => UIMessageOverlay.ShowRefusal(Screens.underConstructionMsgKey);

    /// <summary>
    /// Tells the player how to unlock a feature. That is usually the goal with this text. If the goal has been reached, or its level was
    /// won before the goal began, the message says that the goal's reward unlocks the feature.
    /// </summary>
    private static void Refuse(string goalKey)
    {
        string goal = Localization.Get(goalKey);
        // Compares translated texts, not keys, so two different keys with equal text match. The
        // first match in the sorted order counts.
        var asset = SettingHub.I.Guide.SortedValues.Find(g => Localization.Get(g.decoration.titleKey) == goal);
        // Without a matching goal, the null check ends the test and the result is false. Otherwise
        // either case is enough: the goal is the current one and achieved, or it asks for a land's
        // level that is already cleared. If it asks for level 5 and the player won that level
        // while an earlier goal was current, the first case fails but the second holds.
        bool isReached = asset != null && (ProjectManager.I.Guide.Current is { IsAchieved: true } current && current.Asset == asset
            || asset.spec.data is ILandLevelGoal { Land: var land, Level: var level } && land.GetLevel(level).IsLevelCleared());
        // Both messages receive the goal's text as their argument.
        UIMessageOverlay.Refuse(Localization.Get(isReached ? "System.Locked.Reward" : "System.Locked.Goal", goal));
    }

    /// <summary>Opens a feature, or shows that it is locked. Before the player's data is loaded, all features are locked.</summary>
    private void Open(string flag, Action<UISettings> open, Action refuse)
    {
        // The flag is looked up by a string, so the compiler doesn't notice a misspelled or
        // renamed one. Exactly one of the two actions runs.
        if (Get<bool>(flag)) open(Screens);
        else refuse();
    }
}
