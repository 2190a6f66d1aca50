/*
 * Defines the names under which screens can read a character and act on it. Most constants come
 * from the definition, so they also work for a character whom the player doesn't have, while
 * values read the owned character and name the parts on which they depend. Actions change the
 * character or open a popup. The private members below the table work out the entries that need
 * more than one call: which place is reserved, how high the next limit goes, whether an item bonus
 * applies and which popup fits a character with or without an instance.
 */
namespace Stellan.DataBind;

// Levels are stored from 0 on and shown from 1 on; grades are shown as they are stored. "Most" is the limit that the character can reach
// now, "Max" is the absolute limit.
public sealed partial class CharacterContext
{
    /// <summary>
    /// One static table serves all character contexts, so the delegates are static and get the
    /// context as their argument. A value names the parts that its delegate reads: "IsLevelMost"
    /// compares the level with a limit and needs both flags, and "IsGradeWaiting" also needs both
    /// price flags because CanUpgrade depends on costs. A stored level of 4 is shown as 5 by
    /// "Level" and as 6 by "LevelNext"; at the current limit "LevelNext" adds 1 instead of 2 and
    /// stays at 5. "IsHeldByGrade" and "IsHeldByStory" split one condition by IsRaisedByStory, so
    /// they can't both be true.
    /// </summary>
    private static readonly ContextTable<CharacterContext> Table = new()
    {
        Constants =
        {
            { "HasInstance", static c => c.Instance != null },
            { "NameKey", static c => c.Definition.NameKey },
            { "DescriptionKey", static c => c.Definition.DescKey },
            { "Id", static c => c.ID },
            { "DefinitionId", static c => c.Definition.Id },
            { "Icon", static c => c.Definition.Icon },
            { "HasPortrait", static c => c.Definition.HasPortrait },
            { "Portrait", static c => c.Definition.Portrait },
            { CharacterKind.Constants, static c => c.Definition },
        },
        Values =
        {
            { "IsFaved", Part.Data, static c => c.Owned.IsFaved },
            { "BattleScore", Part.Data, static c => c.Owned.BattleScore },
            { Place("Slot"), Part.Slot, static c => c.Owned.Slot?.Definition },
            { Place("ArenaSlot"), Part.ArenaSlot, static c => c.Owned.ArenaSlot?.Definition },
            { Place("ReservedArenaSlot"), Part.ArenaSlot, static c => c.ReservedArenaSlot },
            { Place("Node"), Part.Node, static c => c.Owned.Node?.Definition },

            { "Level", Part.Level, static c => c.Owned.Level + 1 },
            { "LevelNext", Part.Level | Part.Limit, static c => c.Owned.Level + (CharacterLevelUpTools.IsLevelMost(c.Owned) ? 1 : 2) },
            { "LevelMost", Part.Limit, static c => CharacterLevelUpTools.LevelMost(c.Owned) + 1 },
            { "LevelNextMost", Part.Limit, static c => c.NextLevelMost + 1 },
            { "IsLevelMost", Part.Level | Part.Limit, static c => CharacterLevelUpTools.IsLevelMost(c.Owned) },
            { "IsHeldByGrade", Part.Level | Part.Limit, static c => CharacterLimitLevelUpTools.IsHeldByGrade(c.Owned) && !CharacterGradeUpTools.IsRaisedByStory(c.Owned) },
            { "IsHeldByStory", Part.Level | Part.Limit, static c => CharacterLimitLevelUpTools.IsHeldByGrade(c.Owned) && CharacterGradeUpTools.IsRaisedByStory(c.Owned) },
            { "IsGradeWaiting", Part.Level | Part.Limit | Part.OwnPrice | Part.CommonPrice, static c => CharacterLimitLevelUpTools.IsHeldByGrade(c.Owned)
                && !CharacterGradeUpTools.IsRaisedByStory(c.Owned) && CharacterGradeUpTools.CanUpgrade(c.Owned) },
            { "IsLimitWaiting", Part.Level | Part.Limit | Part.LimitPrice, static c => CharacterLimitLevelUpTools.IsWaiting(c.Owned) },
            { "LevelMax", Part.Level, static c => CharacterLevelUpTools.LevelMax(c.Owned) + 1 },
            { "IsLevelMax", Part.Level, static c => CharacterLevelUpTools.IsLevelMax(c.Owned) },
            { "HasAnyLevels", Part.Level, static c => c.Owned.HasAnyLevels() },
            { "LevelUpCurrencyIcon", Part.Level, static c => IconOf(CharacterLevelUpTools.GetLevelUpCurrency, c.Owned) },
            { "LevelUpCost", Part.LevelPrice, static c => CharacterLevelUpTools.GetLevelUpCost(c.Owned) },
            { "EnoughLevelUpCost", Part.LevelPrice, static c => CharacterLevelUpTools.CheckLevelUpCost(c.Owned, out _) },
            { "CanLevelUp", Part.LevelPrice | Part.Limit, static c => CharacterLevelUpTools.CanLevelUp(c.Owned, out _) },
            { "LevelRefundCurrencyIcon", Part.Refund, static c => IconOf(CharacterLevelUpTools.GetLevelRefundCurrency, c.Owned) },
            { "LevelRefundCost", Part.RefundPrice, static c => CharacterLevelUpTools.GetLevelRefundCost(c.Owned) },
            { "LevelRefundAmount", Part.Refund, static c => CharacterLevelUpTools.GetLevelRefundAmount(c.Owned) },
            { "EnoughLevelRefundCost", Part.RefundPrice, static c => CharacterLevelUpTools.CheckLevelRefundCost(c.Owned) },

            { "GradeLevel", Part.Grade, static c => c.Owned.Grade },
            { "GradeLevelPlusOne", Part.Grade, static c => c.Owned.Grade + 1 },
            { "IsGradeLevelMax", Part.Grade, static c => CharacterGradeUpTools.IsGradeMax(c.Owned) },
            { "GradeLevelUpContextualCost", Part.OwnPrice, static c => CharacterGradeUpTools.GetContextualUpgradeCost(c.Owned) },
            { "GradeLevelUpStaticCost", Part.CommonPrice, static c => CharacterGradeUpTools.GetStaticUpgradeCost(c.Owned) },
            { "EnoughGradeLevelUpContextualCost", Part.OwnPrice, static c => CharacterGradeUpTools.CheckUpgradeContextualCost(c.Owned) },
            { "EnoughGradeLevelUpStaticCost", Part.CommonPrice, static c => CharacterGradeUpTools.CheckUpgradeStaticCost(c.Owned) },
            { "EnoughGradeLevelUpCost", Part.OwnPrice | Part.CommonPrice, static c => CharacterGradeUpTools.CheckUpgradeCosts(c.Owned) },
            { "CanGradeLevelUp", Part.OwnPrice | Part.CommonPrice, static c => CharacterGradeUpTools.CanUpgrade(c.Owned) },

            { "IsSkillLevelMost", Part.Skill, static c => CharacterSkillLevelUpTools.IsSkillLevelMost(c.Owned) },
            { "IsSkillLevelMax", Part.Skill, static c => CharacterSkillLevelUpTools.IsSkillLevelMax(c.Owned) },
            { "CanSkillLevelUp", Part.SkillPrice, static c => CharacterSkillLevelUpTools.CanSkillLevelUp(c.Owned) },

            { "LimitLevel", Part.Limit, static c => c.Owned.LimitLevel + 1 },
            { "LimitLevelNext", Part.Limit, static c => c.Owned.LimitLevel + (CharacterLimitLevelUpTools.IsLimitLevelMost(c.Owned) ? 1 : 2) },
            { "LimitLevelMost", Part.Limit, static c => CharacterLimitLevelUpTools.LimitLevelMost(c.Owned) },
            { "IsLimitLevelMost", Part.Limit, static c => CharacterLimitLevelUpTools.IsLimitLevelMost(c.Owned) },
            { "LimitLevelMax", Part.Limit, static c => CharacterLimitLevelUpTools.LimitLevelMax(c.Owned) },
            { "IsLimitLevelMax", Part.Limit, static c => CharacterLimitLevelUpTools.IsLimitLevelMax(c.Owned) },
            { "LimitLevelUpCost", Part.LimitPrice, static c => CharacterLimitLevelUpTools.GetLimitLevelUpCost(c.Owned) },
            { "EnoughLimitLevelUpCost", Part.LimitPrice, static c => CharacterLimitLevelUpTools.CheckLimitLevelUpCost(c.Owned) },
            { "CanLimitLevelUp", Part.LimitPrice, static c => CharacterLimitLevelUpTools.CanLimitLevelUp(c.Owned) },

            { "ElementLevel", Part.Element, static c => c.Owned.ElementLevel },
            { "ElementLevelMost", Part.Element, static c => CharacterElementLevelUpTools.ElementLevelMost(c.Owned) },
            { "IsElementLevelMost", Part.Element, static c => CharacterElementLevelUpTools.IsElementLevelMost(c.Owned) },
            { "ElementLevelMax", Part.Element, static c => CharacterElementLevelUpTools.ElementLevelMax(c.Owned) },
            { "IsElementLevelMax", Part.Element, static c => CharacterElementLevelUpTools.IsElementLevelMax(c.Owned) },
            { "ElementLevelUpCost", Part.ElementPrice, static c => CharacterElementLevelUpTools.GetElementLevelUpCost(c.Owned) },
            { "EnoughElementLevelUpCost", Part.ElementPrice, static c => CharacterElementLevelUpTools.CheckElementLevelUpCost(c.Owned) },
            { "CanElementLevelUp", Part.ElementPrice, static c => CharacterElementLevelUpTools.CanElementLevelUp(c.Owned) },
            { "ElementLevelUpTryCount", Part.Element, static c => c.Owned.ElementLevelUpTryCount },
            { "ElementLevelUpTryCountMax", Part.Element, static c => CharacterElementLevelUpTools.ElementLevelUpTryCountMax(c.Owned) },
            { "IsElementLevelUpTryCountMax", Part.Element, static c => CharacterElementLevelUpTools.IsElementLevelUpTryCountMax(c.Owned) },

            { "IsWeaponApplied", Part.Grade, static c => c.IsItemApplied(0) },
            { "IsArmorApplied", Part.Grade, static c => c.IsItemApplied(1) },
            { "IsItemsApplied", Part.Grade, static c => c.IsItemApplied(0) && c.IsItemApplied(1) },
        },
        Actions =
        {
            { "ToggleIsFaved", static c => c.Owned.SetFaved(!c.Owned.IsFaved) },
            { "LevelUp", static c => Try(CharacterLevelUpTools.TryLevelUp, c.Owned) },
            { "Refund", static c => c.Refund() },
            { "LimitLevelUp", static c => Try(CharacterLimitLevelUpTools.TryLimitLevelUp, c.Owned) },
            { "ElementLevelUp", static c => Try(CharacterElementLevelUpTools.TryElementLevelUp, c.Owned) },
            { "OpenDetail", static c => c.OpenDetail() },
            { "OpenSimpleDetail", static c => SettingHub.I.UI.OpenCharacterSimpleDetail(c.Definition) },
            { "OpenSkillPopup", static c => c.OpenSkillPopup() },
            { "OpenItemDetail", static c => c.OpenItemDetail() },
            { "OpenCollectibleDetail", static c => SettingHub.I.UI.OpenCollectibleDetailPopup(CollectibleFactory.Instance.Instances.Values.FirstOrDefault(o => o.Definition.target?.Id == c.ID)) },
            { "OpenRefund", static c => c.OpenRefund() },
            { "OpenGradeUpgrade", static c => SettingHub.I.UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel, c.Instance) },
            { "OpenSkillUpgrade", static c => SettingHub.I.UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, c.Instance) },
            { "OpenLimitUpgrade", static c => SettingHub.I.UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.LimitLevel, c.Instance) },
            { "OpenElementUpgrade", static c => SettingHub.I.UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.ElementLevel, c.Instance) },
        },
    };

    /// <summary>The arena party to which the character belongs in the party editor.</summary>
    private GameSlotDefinition? ReservedArenaSlot =>
        UIArenaRosterPopup.Instance is { } roster && roster.TryGetCharacterSlot(Definition.Id, out var slot) ? slot?.Definition : null;

    /// <summary>Highest level that the character can reach after the next limit upgrade.</summary>
    private int NextLevelMost => CharacterLimitLevelUpTools.IsLimitLevelMax(Owned) ? CharacterLevelUpTools.LevelMax(Owned) : CharacterLevelUpTools.LevelMost(Owned, Owned.LimitLevel + 1);

    /// <summary>
    /// Entries such as "HasSlot", "SlotId", "SlotName" and "SlotDescription" for "Slot"; empty if the character has no such place.
    /// </summary>
    private static ContextValues<AbstractDefinitionAsset?> Place(string name) => new()
    {
        { "Has" + name, static d => d != null },
        { name + "Id", static d => d?.Id ?? "" },
        { name + "Name", static d => d?.NameKey ?? "" },
        { name + "Description", static d => d?.DescKey ?? "" },
    };

    /// <summary>
    /// Tells whether the grade is high enough for the main options of the item at this index; the
    /// table uses 0 for the weapon and 1 for the armor. The length is checked first, so a
    /// definition with a single item gives false for index 1 without reading past the array. The
    /// threshold itself counts: with gradeForMainOptions 3, grade 2 gives false and grade 3 gives
    /// true. Negative indexes aren't checked; the table passes only constants.
    /// </summary>
    private bool IsItemApplied(int index) => index < Definition.items.Length && Owned.Grade >= Definition.items[index].gradeForMainOptions;

    /// <summary>
    /// Handles "OpenDetail" for both kinds of context. Unlike "OpenSimpleDetail", which passes the
    /// definition in either case, it prefers the full popup and falls back to the simple one.
    /// </summary>
    private void OpenDetail()
    {
        // The full popup takes a character, so it is opened only with an instance. The simple one
        // needs no more than the definition.
        if (Instance != null) SettingHub.I.UI.OpenCharacterDetailPopup(Instance, null);
        else SettingHub.I.UI.OpenCharacterSimpleDetail(Definition);
    }

    /// <summary>
    /// Chooses the overload by what the context holds: the character itself, with its stored skill
    /// levels, or only its definition.
    /// </summary>
    private void OpenSkillPopup()
    {
        // Without this check, a context that has only a definition would pass a null character.
        if (Instance != null) SettingHub.I.UI.OpenCharacterSkillPopup(Instance);
        else SettingHub.I.UI.OpenCharacterSkillPopup(Definition);
    }

    /// <summary>
    /// Shows the items for the owned character if there is one, else for the definition alone, so
    /// the same binding works in lists that mix owned and missing characters.
    /// </summary>
    private void OpenItemDetail()
    {
        // Both calls have the same name, but the argument type picks a different overload, so the
        // branches stay separate.
        if (Instance != null) SettingHub.I.UI.OpenItemDetailPopup(Instance);
        else SettingHub.I.UI.OpenItemDetailPopup(Definition);
    }

    /// <summary>
    /// Opens the refund popup but refunds nothing itself; that is left to the "Refund" action. A
    /// character without levels gets a message instead, with a key that is looked up for this
    /// character.
    /// </summary>
    private void OpenRefund()
    {
        // The same condition is bound as "HasAnyLevels", so what a screen shows agrees with the
        // choice made here.
        if (Owned.HasAnyLevels()) SettingHub.I.UI.OpenCharacterRefundPopup(Owned);
        else UIMessageOverlay.ShowRefusal(CharacterLevelUpTools.HasNoLevelMessageKey(Owned));
    }

    /// <summary>
    /// Carries out "Refund" in two steps: the currency and the amount are handed to AskIfFull, and
    /// the refund itself waits in the callback. Nothing is refunded unless that callback is called.
    /// </summary>
    private void Refund()
    {
        // The amount paid back is counted in the level-up currency, so this one is looked up, and
        // not that of GetLevelRefundCurrency, which belongs to the price of the refund.
        CharacterLevelUpTools.GetLevelUpCurrency(Owned, out var currency);
        // The amount is worked out now, while TryLevelRefund gets only the character and runs
        // later. A change to how the amount is calculated therefore belongs in
        // CharacterLevelUpTools, or the question and the refund could differ.
        SettingHub.I.Currency.AskIfFull(currency!.Definition, CharacterLevelUpTools.GetLevelRefundAmount(Owned), () => Try(CharacterLevelUpTools.TryLevelRefund, Owned));
    }
}
