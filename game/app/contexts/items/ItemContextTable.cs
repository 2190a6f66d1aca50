/*
 * Declares what an item offers to data binding in one static table, where each entry ties a name
 * to a function of the context passed in. Constants come mostly from the Definition, Values are
 * worked out from the owned item or its owner's grade, and Actions try an upgrade or open a
 * screen. The Part flags of a value name the kinds of change it depends on, joined with | where
 * there are several. NextLevelMost holds the one calculation that is kept outside the table.
 */
namespace Stellan.DataBind;

// Levels are stored from 0 on and shown from 1 on; grades are shown as they are stored. "Most" is the limit that the item can reach now,
// "Max" is the absolute limit.
public sealed partial class ItemContext
{
    /// <summary>
    /// The lambdas are static and capture nothing, so one table can serve all item contexts. An
    /// entry that reads Owned needs an item, while the Definition also serves without one. A new
    /// value needs the flag of everything its function reads, or it could go stale: LevelNext has
    /// Level and Limit because a stored level of 4 shows 6 next, but 5 while the cap holds it, and
    /// a limit upgrade can lift that cap. The currency icons are null if no currency is found.
    /// OpenDetail expects the item to have an owner.
    /// </summary>
    private static readonly ContextTable<ItemContext> Table = new()
    {
        Constants =
        {
            { "HasInstance", static c => c.Instance != null },
            { "NameKey", static c => c.Definition.NameKey },
            { "DescriptionKey", static c => c.Definition.DescKey },
            { "Id", static c => c.ID },
            { "DefinitionId", static c => c.Definition.Id },
            { "Icon", static c => c.Definition.Icon },
            { "IsWeapon", static c => c.Definition.category == ItemCategory.Weapon },
            { CharacterKind.Named("Owner"), static c => c.Definition.owner },
            { CharacterKind.Constants, static c => c.Definition.owner },
            { "LevelUpCategoryCurrencyIcon", static c => ItemLevelUpTools.GetCategoryLevelUpCurrency(c.Definition, out var currency) ? currency.Definition.Icon : null },
            { "LevelUpStaticCurrencyIcon", static c => ItemLevelUpTools.GetStaticLevelUpCurrency(c.Definition, out var currency) ? currency.Definition.Icon : null },
            { "LevelRefundCurrencyIcon", static c => ItemLevelUpTools.GetLevelRefundCurrency(c.Definition, out var currency) ? currency.Definition.Icon : null },
        },
        Values =
        {
            { "IsMainOptionsApplied", Part.Owner, static c => c.IsOwnerAt(c.Definition.gradeForMainOptions) },
            { "IsSubOptionsApplied", Part.Owner, static c => c.IsOwnerAt(c.Definition.gradeForSubOptions) },

            { "Level", Part.Level, static c => c.Owned.Level + 1 },
            { "LevelNext", Part.Level | Part.Limit, static c => c.Owned.Level + (ItemLevelUpTools.IsLevelMost(c.Owned) ? 1 : 2) },
            { "LevelMost", Part.Limit, static c => ItemLevelUpTools.LevelMost(c.Owned) + 1 },
            { "LevelNextMost", Part.Limit, static c => c.NextLevelMost + 1 },
            { "IsLevelMost", Part.Level | Part.Limit, static c => ItemLevelUpTools.IsLevelMost(c.Owned) },
            { "IsHeldByGrade", Part.Level | Part.Limit, static c => ItemLimitLevelUpTools.IsHeldByGrade(c.Owned) },
            { "IsGradeWaiting", Part.Level | Part.Limit | Part.OwnPrice | Part.OwnersPrice | Part.CommonPrice,
                static c => ItemLimitLevelUpTools.IsHeldByGrade(c.Owned) && ItemGradeUpTools.CanUpgrade(c.Owned) },
            { "IsLimitWaiting", Part.Level | Part.Limit | Part.LimitCategoryPrice | Part.LimitCommonPrice,
                static c => ItemLevelUpTools.IsLevelMost(c.Owned) && ItemLimitLevelUpTools.CanLimitLevelUp(c.Owned) },
            { "LevelMax", Part.Level, static c => ItemLevelUpTools.LevelMax(c.Owned) + 1 },
            { "IsLevelMax", Part.Level, static c => ItemLevelUpTools.IsLevelMax(c.Owned) },
            { "HasAnyLevels", Part.Level, static c => c.Owned.HasAnyLevels() },
            { "LevelUpCategoryCost", Part.LevelCategoryPrice, static c => ItemLevelUpTools.GetCategoryLevelUpCost(c.Owned) },
            { "LevelUpStaticCost", Part.LevelCommonPrice, static c => ItemLevelUpTools.GetStaticLevelUpCost(c.Owned) },
            // The same price for narrow places. High prices are round numbers, so the short form is exact.
            { "LevelUpStaticPrice", Part.LevelCommonPrice, static c => CurrencyFactory.Instance.ToAbbreviatedPrice(ItemLevelUpTools.GetStaticLevelUpCost(c.Owned)) },
            { "EnoughLevelUpCategoryCost", Part.LevelCategoryPrice, static c => ItemLevelUpTools.CheckCategoryLevelUpCost(c.Owned, out _) },
            { "EnoughLevelUpStaticCost", Part.LevelCommonPrice, static c => ItemLevelUpTools.CheckStaticLevelUpCost(c.Owned, out _) },
            { "CanLevelUp", Part.LevelCategoryPrice | Part.LevelCommonPrice | Part.Limit, static c => ItemLevelUpTools.CanLevelUp(c.Owned, out _) },

            { "GradeLevel", Part.Grade, static c => c.Owned.Grade },
            { "GradeLevelPlusOne", Part.Grade, static c => c.Owned.Grade + 1 },
            { "IsGradeLevelMax", Part.Grade, static c => ItemGradeUpTools.IsGradeMax(c.Owned) },
            { "GradeLevelUpContextualCost00", Part.OwnPrice, static c => ItemGradeUpTools.GetContextualUpgradeCost00(c.Owned) },
            { "GradeLevelUpContextualCost01", Part.OwnersPrice, static c => ItemGradeUpTools.GetContextualUpgradeCost01(c.Owned) },
            { "GradeLevelUpStaticCost", Part.CommonPrice, static c => ItemGradeUpTools.GetStaticUpgradeCost(c.Owned) },
            { "EnoughGradeLevelUpContextualCost00", Part.OwnPrice, static c => ItemGradeUpTools.CheckContextualUpgradeCost00(c.Owned) },
            { "EnoughGradeLevelUpContextualCost01", Part.OwnersPrice, static c => ItemGradeUpTools.CheckContextualUpgradeCost01(c.Owned) },
            { "EnoughGradeLevelUpStaticCost", Part.CommonPrice, static c => ItemGradeUpTools.CheckStaticUpgradeCost(c.Owned) },
            { "CanGradeLevelUp", Part.OwnPrice | Part.OwnersPrice | Part.CommonPrice, static c => ItemGradeUpTools.CanUpgrade(c.Owned) },

            { "LimitLevel", Part.Limit, static c => c.Owned.LimitLevel + 1 },
            { "LimitLevelNext", Part.Limit, static c => c.Owned.LimitLevel + (ItemLimitLevelUpTools.IsLimitLevelMost(c.Owned) ? 1 : 2) },
            { "LimitLevelMost", Part.Limit, static c => ItemLimitLevelUpTools.LimitLevelMost(c.Owned) },
            { "IsLimitLevelMost", Part.Limit, static c => ItemLimitLevelUpTools.IsLimitLevelMost(c.Owned) },
            { "LimitLevelMax", Part.Limit, static c => ItemLimitLevelUpTools.LimitLevelMax(c.Owned) },
            { "IsLimitLevelMax", Part.Limit, static c => ItemLimitLevelUpTools.IsLimitLevelMax(c.Owned) },
            { "LimitLevelUpCategoryCost", Part.LimitCategoryPrice, static c => ItemLimitLevelUpTools.GetCategoryLimitLevelUpCost(c.Owned) },
            { "LimitLevelUpStaticCost", Part.LimitCommonPrice, static c => ItemLimitLevelUpTools.GetStaticLimitLevelUpCost(c.Owned) },
            { "EnoughLimitLevelUpCategoryCost", Part.LimitCategoryPrice, static c => ItemLimitLevelUpTools.CheckCategoryLimitLevelUpCost(c.Owned) },
            { "EnoughLimitLevelUpStaticCost", Part.LimitCommonPrice, static c => ItemLimitLevelUpTools.CheckStaticLimitLevelUpCost(c.Owned) },
            { "CanLimitLevelUp", Part.LimitCategoryPrice | Part.LimitCommonPrice, static c => ItemLimitLevelUpTools.CanLimitLevelUp(c.Owned) },

            { "OptionCount", Part.Option, static c => ItemOptionChangeTools.OptionCount(c.Owned) },
            { "ChangeableOptionCount", Part.Option, static c => ItemOptionChangeTools.ChangeableOptionCount(c.Owned) },
            { "HasChangeableOption", Part.Option, static c => ItemOptionChangeTools.ChangeableOptionCount(c.Owned) > 0 },
            { "OptionChangeCost", Part.Option, static c => ItemOptionChangeTools.GetOptionChangeCost(c.Owned) },
            { "EnoughOptionChangeCost", Part.OptionPrice, static c => ItemOptionChangeTools.CheckOptionChangeCost(c.Owned) },
            { "CanOptionChange", Part.OptionPrice, static c => ItemOptionChangeTools.CanOptionChange(c.Owned) },
            { "CanFillOptions", Part.OptionPrice | Part.Option, static c => ItemOptionChangeTools.CanFillOptions(c.Owned) },
        },
        Actions =
        {
            { "LevelUp", static c => Try(ItemLevelUpTools.TryLevelUp, c.Owned) },
            { "LimitLevelUp", static c => Try(ItemLimitLevelUpTools.TryLimitLevelUp, c.Owned) },
            { "ChangeOption", static c => Try(ItemOptionChangeTools.TryOptionChange, c.Owned) },
            { "OpenDetail", static c => SettingHub.I.UI.OpenItemDetailPopup(c.Definition.owner!) },
            { "OpenGradeUpgrade", static c => SettingHub.I.UI.OpenItemUpgradeDisplay(ItemUpgradeType.GradeLevel, c.Instance) },
            { "OpenLimitUpgrade", static c => SettingHub.I.UI.OpenItemUpgradeDisplay(ItemUpgradeType.LimitLevel, c.Instance) },
            { "OpenOptionChange", static c => SettingHub.I.UI.OpenItemUpgradeDisplay(ItemUpgradeType.Option, c.Instance) },
        },
    };

    /// <summary>Highest level that the item can reach after the next limit upgrade.</summary>
    private int NextLevelMost => ItemLimitLevelUpTools.IsLimitLevelMax(Owned) ? ItemLevelUpTools.LevelMax(Owned) : ItemLevelUpTools.LevelMost(Owned, Owned.LimitLevel + 1);
}
