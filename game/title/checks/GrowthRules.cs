/*
 * Registers rules that compare upgrade tables, characters, items and settings with each other and
 * report what doesn't fit. The static constructor passes them to ContentRules, short ones as
 * lambdas and longer ones as methods. A rule receives the asset and a callback: rules about sheet
 * rows report a ContentFault made by the row, the others a plain text. The rules change nothing
 * and go on after a fault, so one pass can report several. CountRows, CheckLimits, CheckCurrencies
 * and CheckGrades hold what several rules share.
 */
using Wendmoor.Fablewick.Checks;

[assembly: ContentSetup(typeof(GrowthRules))]

namespace Wendmoor.Fablewick.Checks;

/// <summary>
/// The content check's rules for upgrades: each step has a price, each price has a currency, and no limit is beyond the end of its table.
/// </summary>
internal static class GrowthRules
{
    /// <summary>
    /// The runtime executes this at most once, so no rule is added twice. The typeof in the
    /// assembly attribute doesn't run it by itself.
    /// </summary>
    static GrowthRules()
    {
        // The limits and the levels they refer to are in different sheets, so shortening the level
        // sheet can break a row here that nobody touched.
        ContentRules.Add<CharacterLimitLevelTable>(static (table, report) => CheckLimits<CharacterLimitLevelTableRow>(static r => r.CharacterLevelLimit, CountRows<CharacterLevelTableRow>(), report));
        ContentRules.Add<ItemLimitLevelTable>(static (table, report) => CheckLimits<ItemLimitLevelTableRow>(static r => r.ItemLevelLimit, CountRows<ItemLevelTableRow>(), report));
        ContentRules.Add<AccountLevelMonitor>(static (monitor, report) =>
        {
            // SkipLast relies on the rows being in level order. With ten rows, the first nine must
            // ask for at least 1; a single row isn't checked.
            var rows = SheetRules.Rows<AccountLevelTable>().ToList();
            foreach (var row in rows.SkipLast(1))
                if (row.Row.RequiredExp < 1) report(row.Fault("Only the last level asks for nothing"));
        });
        // These five tables store their currencies in differently named fields, so each rule first
        // turns them into pairs of kind and currency for CheckCurrencies.
        ContentRules.Add<CharacterLimitLevelTable>(static (table, tell) => CheckCurrencies(Content.All<Race>(), table.currencies.Select(static c => (c.race, c.currency)), tell));
        ContentRules.Add<CharacterElementLevelTable>(static (table, tell) => CheckCurrencies(Content.All<Element>(), table.currencies.Select(static c => (c.element, c.currency)), tell));
        ContentRules.Add<CharacterSkillLevelTable>(static (table, tell) => CheckCurrencies(Content.All<Job>(), table.currencies.Select(static c => (c.job, c.currency)), tell));
        ContentRules.Add<ItemLimitLevelTableJobBased>(static (table, tell) => CheckCurrencies(Content.All<Job>(), table.promotionCurrencies.Select(static c => (c.job, c.currency)), tell));
        ContentRules.Add<ItemLimitLevelTableRaceBased>(static (table, tell) => CheckCurrencies(Content.All<Race>(), table.promotionCurrencies.Select(static c => (c.race, c.currency)), tell));
        ContentRules.Add<CharacterGradeTable>(CheckCharacterGrades);
        ContentRules.Add<ItemGradeTable>(CheckItemGrades);
        ContentRules.Add<ItemLevelTable>(CheckItemLevels);
        ContentRules.Add<CharacterElementLevelTable>(static (table, tell) =>
        {
            if (table.costs.Length == 0) tell("No try has a price");
            // The currency matters only if the reset costs something; without a cost it may be
            // missing.
            if (table.hasResetCost && table.resetCurrency == null) tell("Nothing pays for the way back");
        });
        ContentRules.Add<ItemOptionTable>(static (table, tell) =>
        {
            if (table.conditions.Length == 0) tell("No grade opens an option");
        });
        ContentRules.Add<UIItemUpgradeDisplayOptionPanel>(static (panel, tell) =>
        {
            // An option counts only if it can be drawn at all and reaches the grade at which
            // drawing stops. With a stop grade of 5 and a best drawable option of level 4, the
            // rule reports. An option without a tier never counts, because a comparison with null
            // is false.
            if (!Content.All<ItemOption>().Any(o => o.weight > 0 && o.tier?.level >= panel.autoInvokeStopGrade)) tell("Drawing by itself would never end: no option is that good");
        });
        ContentRules.Add<FablewickStoreSettings>(static (store, tell) =>
        {
            foreach (var tier in Content.All<Tier>())
                if (!Array.Exists(store.summonWeightData, w => w.tier == tier)) tell($"{tier.Id} can't be drawn: it has no weight");
        });
        ContentRules.Add<CharacterDefinition>(CheckCharacter);
        ContentRules.Add<ItemDefinition>(static (item, tell) =>
        {
            if (item.CurrencyEquivalent == null) tell("A second one is worth nothing: it has no currency");
        });
        ContentRules.Add<GamePropertyData>(static (data, tell) => CheckStat(data.propertyId, tell));
        ContentRules.Add<GamePropertyFactorData>(static (data, tell) => CheckStat(data.propertyId, tell));
    }

    private static int CountRows<TRow>() where TRow : class, new() => SheetRules.Rows<TRow>().Count();

    /// <summary>
    /// Levels start at 0, so the last one is one less than the number of rows. With 100 rows, a
    /// limit of 99 passes and 100 is reported.
    /// </summary>
    private static void CheckLimits<TRow>(Func<TRow, int> getLimit, int count, Action<ContentFault> report) where TRow : class, new()
    {
        foreach (var row in SheetRules.Rows<TRow>())
            if (getLimit(row.Row) >= count) report(row.Fault($"The limit is {getLimit(row.Row)}, but levels end with {count - 1}"));
    }

    private static void CheckCurrencies<T>(IEnumerable<T> all, IEnumerable<(T Kind, CurrencyDefinition Currency)> known, Action<string> tell) where T : Asset
    {
        foreach (var kind in all)
            if (!known.Any(k => k.Kind == kind)) tell($"{kind.Id} has no currency to pay with");
    }

    /// <summary>
    /// Checks two things: that the steps between grades have rows with prices, and that no grade
    /// permits a level beyond the end of the three other tables. A grade that exceeds several of
    /// them is reported once.
    /// </summary>
    private static void CheckCharacterGrades(CharacterGradeTable table, Action<string> tell)
    {
        var rows = SheetRules.Rows<CharacterGradeTableRow>().Select(static r => (r.Row.Grade, r.Row.TierGroupName));
        CheckGrades(table.GetGradeMax(), Content.All<CharacterDefinition>(), rows, tell);
        foreach (var grade in table.definitions)
            if (grade.LimitLevelLimit >= CountRows<CharacterLimitLevelTableRow>()
                || grade.ElementLevelLimit >= CountRows<CharacterElementLevelTableRow>()
                || grade.SkillLevelLimit >= CountRows<CharacterSkillLevelTableRow>())
            {
                tell($"Grade {Array.IndexOf(table.definitions, grade)} allows more than the tables hold");
            }
    }

    private static void CheckItemGrades(ItemGradeTable table, Action<string> tell)
    {
        var rows = SheetRules.Rows<ItemGradeTableRow>().Select(static r => (r.Row.Grade, r.Row.TierGroupName));
        // An item is priced by the tier group of the character that owns it. Items without an
        // owner give null here, which CheckGrades drops.
        CheckGrades(table.GetGradeMax(), Content.All<ItemDefinition>().Select(static i => i.owner), rows, tell);
        foreach (var grade in table.definitions)
            if (grade.LimitLevelLimit >= CountRows<ItemLimitLevelTableRow>()) tell($"Grade {Array.IndexOf(table.definitions, grade)} allows more than the tables hold");
    }

    /// <summary>
    /// Each tier group in use needs a row for each grade that can still be raised. The highest
    /// grade needs none: with a maximum of 3, grades 0, 1 and 2 are looked up, and with 0 nothing
    /// is.
    /// </summary>
    private static void CheckGrades(int max, IEnumerable<CharacterDefinition?> characters, IEnumerable<(int, string)> rows, Action<string> tell)
    {
        var known = rows.ToHashSet();
        foreach (string group in characters.Select(static c => c?.tier?.groupId).OfType<string>().Distinct())
            for (int grade = 0; grade < max; grade++)
                if (!known.Contains((grade, group))) tell($"No row prices grade {grade} of the group {group}");
    }

    private static void CheckItemLevels(ItemLevelTable table, Action<string> tell)
    {
        // Only categories with at least one owned item need a table of their own.
        foreach (var category in Content.All<ItemDefinition>().Where(static i => i.owner != null).Select(static i => i.category).Distinct())
        {
            // Two missing currencies also count as the same one, and are reported with an empty
            // id.
            if (Array.Find(table.categories, c => c.category == category) is not { } own) tell($"{category} has no table of its own");
            // The two prices are checked separately, so they must not use the same currency.
            else if (own.promotionCurrency == table.promotionCurrency) tell($"{category} is paid twice with {own.promotionCurrency?.Id}");
        }
    }

    private static void CheckCharacter(CharacterDefinition character, Action<string> tell)
    {
        // A missing attack doesn't match the pattern and is passed over here; for heroes, the rule
        // below reports it. Passive skills need no clip.
        foreach (var skill in character.skills.Append(character.attack))
            if (skill is { isPassive: false } && !StageRules.HasClip(character, skill.animationName)) tell($"It has no clip {skill.animationName?.stateName} for {skill.Id}");
        // Characters that aren't heroes need nothing but their clips.
        if (!character.isPlayer) return;
        // The length is tested before the two skills are read, so a hero with fewer skills is
        // reported instead of causing an exception.
        if (character.attack == null || character.skills.Length != 2 || character.skills[0].isPassive || !character.skills[1].isPassive)
            tell("A hero has an attack, an active skill and a passive one, in this order");
        if (character.tier == null || character.race == null || character.job == null || character.element == null) tell("A hero has a tier, a race, a job and an element");
        if (character.currencyEquivalent == null) tell("A second one is worth nothing: it has no currency");
        // The order counts, and further items may follow the first two. The owners are compared
        // only once the pattern has matched, since weapon and armour have no value before that.
        if (character.items is not [{ category: ItemCategory.Weapon } weapon, { category: ItemCategory.Armor } armour, ..] || weapon.owner != character || armour.owner != character)
            tell("A hero's first items are a weapon and an armour that name this hero as their owner");
    }

    /// <summary>
    /// Stats are named by text, so a typing error shows up only through this lookup. Upper and
    /// lower case must match too.
    /// </summary>
    private static void CheckStat(string id, Action<string> tell)
    {
        if (!Content.All<GamePropertyAsset>().Any(p => p.Id == id)) tell($"There is no stat {id}");
    }
}
