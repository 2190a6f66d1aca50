/*
 * Connects the screens to the game's feature flags by name: one static table maps strings to
 * functions that read a flag or run an action. The values are read from the bound module each time
 * and not kept here, so a change only shows once the refresh callback makes the bindings read
 * again. Follow attaches that callback to the two sources of change, flag writes and stage
 * progress. The module binds itself to this context when the app is ready, after it has loaded its
 * flags, because nearly all values need them. The developer actions go past the screens and write
 * flags, heroes or items directly.
 */
namespace Stellan.DataBind;

/// <summary>Provides which features are unlocked, and the actions that open their screens.</summary>
public sealed partial class UIManagerContext() : AbstractManagerContext<UIManagerContext, ProjectManager.UIModule>(Table)
{
    /// <summary>
    /// The functions are static and receive the context as an argument, so they capture nothing and
    /// one table serves each instance. The keys are plain strings, so the compiler doesn't notice
    /// when a binding still uses a renamed one. A key needn't match its method:
    /// "ShowGradeLevelUpLockedMessage" calls ShowUpgradeLockedMessage. IsInvasionVisible and
    /// IsVillageVisible are the only values that aren't saved flags; the module holds them in
    /// memory and SetShow changes them. A new feature needs its flag in the module first, then a
    /// value here, and an action for its locked message if it has one.
    /// </summary>
    private static readonly ContextTable<UIManagerContext> Table = new()
    {
        Values =
        {
            { "IsInvasionVisible", static c => c.Module.IsInvasionVisible },
            { "IsVillageVisible", static c => c.Module.IsVillageVisible },
            { "IsWorldUnlocked", static c => c.Module.IsWorldUnlocked },
            { "IsKingdomUnlocked", static c => c.Module.IsKingdomUnlocked },
            { "IsShrineUnlocked", static c => c.Module.IsShrineUnlocked },
            { "IsStoreUnlocked", static c => c.Module.IsStoreUnlocked },
            { "IsFormationUnlocked", static c => c.Module.IsFormationUnlocked },
            { "IsSanctumUnlocked", static c => c.Module.IsSanctumUnlocked },
            { "IsSanctum2Unlocked", static c => c.Module.IsSanctum2Unlocked },
            { "IsHallUnlocked", static c => c.Module.IsHallUnlocked },
            { "IsHall2Unlocked", static c => c.Module.IsHall2Unlocked },
            { "IsMineUnlocked", static c => c.Module.IsMineUnlocked },
            { "IsTowerUnlocked", static c => c.Module.IsTowerUnlocked },
            { "IsArenaUnlocked", static c => c.Module.IsArenaUnlocked },
            { "IsGoldUnlocked", static c => c.Module.IsGoldUnlocked },
            { "IsRoguelikeUnlocked", static c => c.Module.IsRoguelikeUnlocked },
            { "IsEquipmentUnlocked", static c => c.Module.IsEquipmentUnlocked },
            { "IsCollectiblesUnlocked", static c => c.Module.IsCollectiblesUnlocked },
            { "IsArtifactUnlocked", static c => c.Module.IsArtifactUnlocked },
            { "IsLootUnlocked", static c => c.Module.IsLootUnlocked },
            { "IsLoftUnlocked", static c => c.Module.IsLoftUnlocked },
            { "IsPubUnlocked", static c => c.Module.IsPubUnlocked },
            { "IsOreUnlocked", static c => c.Module.IsOreUnlocked },
            { "IsGradeLevelUpUnlocked", static c => c.Module.IsGradeLevelUpUnlocked },
            { "IsSkillLevelUpUnlocked", static c => c.Module.IsSkillLevelUpUnlocked },
            { "IsLimitLevelUpUnlocked", static c => c.Module.IsLimitLevelUpUnlocked },
            { "IsElementLevelUpUnlocked", static c => c.Module.IsElementLevelUpUnlocked },
            { "IsItemGradeLevelUpUnlocked", static c => c.Module.IsItemGradeLevelUpUnlocked },
            { "IsItemLimitLevelUpUnlocked", static c => c.Module.IsItemLimitLevelUpUnlocked },
            { "IsItemOptionChangeUnlocked", static c => c.Module.IsItemOptionChangeUnlocked },
            { "IsItemWeaponCraftUnlocked", static c => c.Module.IsItemWeaponCraftUnlocked },
            { "IsItemArmorCraftUnlocked", static c => c.Module.IsItemArmorCraftUnlocked },
            { "IsNicknameUnlocked", static c => c.Module.IsNicknameUnlocked },
            { "IsMarkSummonX1Unlocked", static c => c.Module.IsMarkSummonX1Unlocked },
        },
        Actions =
        {
            { "LockAll", static c => c.LockAll() },
            { "UnlockAll", static c => c.UnlockAll() },
            { "UnlockAllCharacters", static c => c.UnlockAllCharacters() },
            { "UnlockAllItems", static c => c.UnlockAllItems() },
            { "InvokeInvasionGuide", static c => c.InvokeInvasionGuide() },
            { "InvokeVillageGuide", static c => c.InvokeVillageGuide() },
            { "OpenSanctumDisplay", static c => c.OpenSanctumDisplay() },
            { "OpenHallDisplay", static c => c.OpenHallDisplay() },
            { "OpenMineDisplay", static c => c.OpenMineDisplay() },
            { "OpenTowerDisplay", static c => c.OpenTowerDisplay() },
            { "OpenArenaPopup", static c => c.OpenArenaPopup() },
            { "OpenGoldPopup", static c => c.OpenGoldPopup() },
            { "OpenRoguelikePopup", static c => c.OpenRoguelikePopup() },
            { "OpenEquipmentDisplay", static c => c.OpenEquipmentDisplay() },
            { "OpenCollectiblesDisplay", static c => c.OpenCollectiblesDisplay() },
            { "OpenArtifactPopup", static c => c.OpenArtifactPopup() },
            { "OpenLootPopup", static c => c.OpenLootPopup() },
            { "OpenLoftPopup", static c => c.OpenLoftPopup() },
            { "OpenPubPopup", static c => c.OpenPubPopup() },
            { "OpenOrePopup", static c => c.OpenOrePopup() },
            { "OpenGradeLevelUpDisplay", static c => c.OpenGradeLevelUpDisplay() },
            { "OpenSkillLevelUpDisplay", static c => c.OpenSkillLevelUpDisplay() },
            { "OpenLimitLevelUpDisplay", static c => c.OpenLimitLevelUpDisplay() },
            { "OpenElementLevelUpDisplay", static c => c.OpenElementLevelUpDisplay() },
            { "OpenItemGradeLevelUpDisplay", static c => c.OpenItemGradeLevelUpDisplay() },
            { "OpenItemLimitLevelUpDisplay", static c => c.OpenItemLimitLevelUpDisplay() },
            { "OpenItemOptionChangeDisplay", static c => c.OpenItemOptionChangeDisplay() },
            { "ShowWorldLockedMessage", static c => c.ShowWorldLockedMessage() },
            { "ShowKingdomLockedMessage", static c => c.ShowKingdomLockedMessage() },
            { "ShowShrineLockedMessage", static c => c.ShowShrineLockedMessage() },
            { "ShowStoreLockedMessage", static c => c.ShowStoreLockedMessage() },
            { "ShowFormationLockedMessage", static c => c.ShowFormationLockedMessage() },
            { "ShowSanctumLockedMessage", static c => c.ShowSanctumLockedMessage() },
            { "ShowSanctum2LockedMessage", static c => c.ShowSanctum2LockedMessage() },
            { "ShowHallLockedMessage", static c => c.ShowHallLockedMessage() },
            { "ShowHall2LockedMessage", static c => c.ShowHall2LockedMessage() },
            { "ShowMineLockedMessage", static c => c.ShowMineLockedMessage() },
            { "ShowTowerLockedMessage", static c => c.ShowTowerLockedMessage() },
            { "ShowArenaLockedMessage", static c => c.ShowArenaLockedMessage() },
            { "ShowGoldLockedMessage", static c => c.ShowGoldLockedMessage() },
            { "ShowRoguelikeLockedMessage", static c => c.ShowRoguelikeLockedMessage() },
            { "ShowEquipmentLockedMessage", static c => c.ShowEquipmentLockedMessage() },
            { "ShowCollectiblesLockedMessage", static c => c.ShowCollectiblesLockedMessage() },
            { "ShowArtifactLockedMessage", static c => c.ShowArtifactLockedMessage() },
            { "ShowLootLockedMessage", static c => c.ShowLootLockedMessage() },
            { "ShowLoftLockedMessage", static c => c.ShowLoftLockedMessage() },
            { "ShowPubLockedMessage", static c => c.ShowPubLockedMessage() },
            { "ShowOreLockedMessage", static c => c.ShowOreLockedMessage() },
            { "ShowGradeLevelUpLockedMessage", static c => c.ShowUpgradeLockedMessage() },
            { "ShowSkillLevelUpLockedMessage", static c => c.ShowSkillLevelUpLockedMessage() },
            { "ShowLimitLevelUpLockedMessage", static c => c.ShowLimitLevelUpLockedMessage() },
            { "ShowElementLevelUpLockedMessage", static c => c.ShowElementLevelUpLockedMessage() },
            { "ShowItemGradeLevelUpLockedMessage", static c => c.ShowItemGradeLevelUpLockedMessage() },
            { "ShowItemLimitLevelUpLockedMessage", static c => c.ShowItemLimitLevelUpLockedMessage() },
            { "ShowItemOptionChangeLockedMessage", static c => c.ShowItemOptionChangeLockedMessage() },
            { "ShowItemWeaponCraftLockedMessage", static c => c.ShowItemWeaponCraftLockedMessage() },
            { "ShowItemArmorCraftLockedMessage", static c => c.ShowItemArmorCraftLockedMessage() },
            { "ShowNicknameLockedMessage", static c => c.ShowNicknameLockedMessage() },
            { "ShowUnderConstruction", static c => c.ShowUnderConstruction() },
        },
    };

    /// <summary>
    /// Writes false into the player's storage instead of deleting the saved values. Features that
    /// are open by default, such as item grade level-ups, are therefore locked too, because a saved
    /// value takes precedence over the default. The module tells the screens once, after the last
    /// write.
    /// </summary>
    public void LockAll() => Module.LockAll();

    /// <summary>
    /// Saves true for the same flags that LockAll closes. Heroes and items aren't touched, and
    /// neither are the two visibility values, which only SetShow changes.
    /// </summary>
    public void UnlockAll() => Module.UnlockAll();

    /// <summary>Developer action: adds all heroes that the player doesn't have.</summary>
    public void UnlockAllCharacters()
    {
        // Definitions lists what exists in the game and Instances what the player has. Both are
        // looked up by the definition's Id, so a definition without an instance under its Id is a
        // missing hero.
        var factory = CharacterFactory.Instance;
        // ToArray completes the search before the first hero is created, so the loop doesn't walk
        // a live query over collections that CreateInstance may change. With player definitions 1
        // and 2, an instance of 1 and a definition 3 that isn't for players, only 2 is created.
        // Running the action again skips the heroes that were added. A refused hero is logged and
        // the loop goes on with the next.
        foreach (var definition in factory.Definitions.Values.Where(d => d.isPlayer && !factory.Instances.ContainsKey(d.Id)).ToArray())
            TellRefusal(factory.CreateInstance(definition.CreateSaveData(0, definition.initialGradeOnTestPickUp), out _));
    }

    /// <summary>Developer action: adds all weapons and armour that the player doesn't have.</summary>
    public void UnlockAllItems()
    {
        // Works like UnlockAllCharacters, but the item definitions also contain other categories,
        // which the query has to leave out.
        var factory = ItemFactory.Instance;
        // The "or" belongs to the pattern and binds before "&&", so the ownership test applies to
        // both categories: a weapon that the player has gives true && false and is skipped, just
        // like owned armour. The list is again complete before the first item is created.
        foreach (var definition in factory.Definitions.Values.Where(d => d.category is ItemCategory.Weapon or ItemCategory.Armor && !factory.Instances.ContainsKey(d.Id)).ToArray())
            TellRefusal(factory.CreateInstance(definition.CreateSaveData(0, definition.initialGradeOnTestPickUp), out _));
    }

    /// <summary>Runs the action of the current goal, if there is one.</summary>
    public void InvokeInvasionGuide() => ProjectManager.I.Guide.Current?.Invoke();

    /// <inheritdoc cref="InvokeInvasionGuide"/>
    public void InvokeVillageGuide() => ProjectManager.I.Guide.Current?.Invoke();

    /// <summary>
    /// Both subscriptions lead to the same callback, which takes no argument, so it isn't told
    /// which value has changed.
    /// </summary>
    protected override void Follow(ProjectManager.UIModule module, Action refresh)
    {
        // The module raises this after SetShow, SetUnlock and SetAll, and once more at the end of
        // its start. Setting a flag through its property, such as IsStoreUnlocked, only writes it
        // and doesn't get here. The delegate is a public field, so it has to be extended with
        // "+="; a plain assignment would drop the other subscribers.
        module.onPropertyChanged += refresh;
        // A flag can change its value without being written. While guides are off and nothing is
        // saved for the gold cave, its flag depends on whether the second world is open. Unlocking
        // that stage turns it from false to true, but onPropertyChanged isn't raised, so bindings
        // would keep the old value without this listener.
        Listen<GameStageUnlockedEvent>(_ =>
        {
            // The event's data isn't needed, because the flags work out their current value when
            // they are read.
            refresh();
            return false;
        });
    }

    /// <summary>
    /// Shared by both developer actions. It reports a refusal without throwing, so one bad
    /// definition doesn't stop the rest of the list.
    /// </summary>
    private static void TellRefusal(BaseSaveResult result)
    {
        // Successful results stay silent, so the log names only what couldn't be added.
        if (!result.IsSuccess) Log.Error(result.Message);
    }
}
