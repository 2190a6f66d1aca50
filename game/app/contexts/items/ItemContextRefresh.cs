/*
 * Keeps the upgrade values of one item current for data binding. AddUpgrades publishes the
 * Property fields by name, and Listen ties game events to handlers that recompute only the group
 * an event touches: levels, grade, limit levels, options or the owner's grade. Currency events
 * take a second path, through two parallel arrays, to the refresh of a single cost. FindCurrencies
 * has to fill these arrays, by way of RefreshAll, before a currency event can find its cost.
 * Except for RefreshOwner, the refreshes read Instance and need it to be non-null.
 */
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;
using Stellan.Beta;
using Wendmoor.Fablewick;

namespace Stellan.DataBind;

public sealed partial class ItemContext
{
    /// <summary>
    /// Level numbers are held as they are shown, one above the stored level: a stored level of 4
    /// gives 5 in _level.
    /// </summary>
    private readonly Property<int> _level = new(), _levelNext = new(), _levelMost = new(), _levelNextMost = new();
    private readonly Property<int> _levelMax = new(), _levelUpCategoryCost = new(), _levelUpStaticCost = new(), _gradeLevel = new();
    private readonly Property<int> _gradeLevelPlusOne = new(), _gradeLevelUpContextualCost00 = new(), _gradeLevelUpContextualCost01 = new(), _gradeLevelUpStaticCost = new();
    private readonly Property<int> _limitLevel = new(), _limitLevelNext = new(), _limitLevelMost = new(), _limitLevelMax = new();
    private readonly Property<int> _limitLevelUpCategoryCost = new(), _limitLevelUpStaticCost = new(), _optionCount = new(), _changeableOptionCount = new();
    private readonly Property<int> _optionChangeCost = new();
    private readonly Property<bool> _isMainOptionsApplied = new(), _isSubOptionsApplied = new(), _isLevelMost = new(), _isLevelMax = new();
    /// <summary>
    /// The _enough flags are input as well as output. Each currency refresh hands the old flag to
    /// Upgrades.MayChange before it recounts, so writing one of them elsewhere would change which
    /// payments are let through.
    /// </summary>
    private readonly Property<bool> _hasAnyLevels = new(), _enoughLevelUpCategoryCost = new(), _enoughLevelUpStaticCost = new(), _canLevelUp = new();
    private readonly Property<bool> _isGradeLevelMax = new(), _enoughGradeLevelUpContextualCost00 = new(), _enoughGradeLevelUpContextualCost01 = new(), _enoughGradeLevelUpStaticCost = new();
    private readonly Property<bool> _canGradeLevelUp = new(), _isLimitLevelMost = new(), _isLimitLevelMax = new(), _enoughLimitLevelUpCategoryCost = new();
    private readonly Property<bool> _enoughLimitLevelUpStaticCost = new(), _canLimitLevelUp = new(), _hasChangeableOption = new(), _enoughOptionChangeCost = new();
    private readonly Property<bool> _canOptionChange = new();

    /// <summary>
    /// Currency ids by cost, where index i means the same cost as index i of _currencyRefreshes. An
    /// entry is null where the item has no currency for that cost. Both arrays are empty until
    /// FindCurrencies runs, so an earlier currency event finds nothing and its handler returns
    /// false.
    /// </summary>
    private string?[] _currencyIds = [];
    /// <summary>
    /// The int is the direction of a payment: OnCurrency passes 1 for earned and -1 for consumed.
    /// The group refreshes call the same methods directly with 0, as no currency has moved then.
    /// </summary>
    private Action<int>[] _currencyRefreshes = [];

    /// <summary>
    /// Hands out the Property objects themselves, not their present values, so a later write to
    /// Value reaches whoever holds the entry. The fields are readonly, so entry and field stay the
    /// same object. The indexer replaces an entry that already has the name instead of throwing.
    /// </summary>
    private void AddUpgrades(Dictionary<string, object?> entries)
    {
        entries["IsMainOptionsApplied"] = _isMainOptionsApplied;
        entries["IsSubOptionsApplied"] = _isSubOptionsApplied;
        entries["Level"] = _level;
        entries["LevelNext"] = _levelNext;
        entries["LevelMost"] = _levelMost;
        entries["LevelNextMost"] = _levelNextMost;
        entries["IsLevelMost"] = _isLevelMost;
        entries["LevelMax"] = _levelMax;
        entries["IsLevelMax"] = _isLevelMax;
        entries["HasAnyLevels"] = _hasAnyLevels;
        entries["LevelUpCategoryCost"] = _levelUpCategoryCost;
        entries["LevelUpStaticCost"] = _levelUpStaticCost;
        entries["EnoughLevelUpCategoryCost"] = _enoughLevelUpCategoryCost;
        entries["EnoughLevelUpStaticCost"] = _enoughLevelUpStaticCost;
        entries["CanLevelUp"] = _canLevelUp;
        entries["GradeLevel"] = _gradeLevel;
        entries["GradeLevelPlusOne"] = _gradeLevelPlusOne;
        entries["IsGradeLevelMax"] = _isGradeLevelMax;
        entries["GradeLevelUpContextualCost00"] = _gradeLevelUpContextualCost00;
        entries["GradeLevelUpContextualCost01"] = _gradeLevelUpContextualCost01;
        entries["GradeLevelUpStaticCost"] = _gradeLevelUpStaticCost;
        entries["EnoughGradeLevelUpContextualCost00"] = _enoughGradeLevelUpContextualCost00;
        entries["EnoughGradeLevelUpContextualCost01"] = _enoughGradeLevelUpContextualCost01;
        entries["EnoughGradeLevelUpStaticCost"] = _enoughGradeLevelUpStaticCost;
        entries["CanGradeLevelUp"] = _canGradeLevelUp;
        entries["LimitLevel"] = _limitLevel;
        entries["LimitLevelNext"] = _limitLevelNext;
        entries["LimitLevelMost"] = _limitLevelMost;
        entries["IsLimitLevelMost"] = _isLimitLevelMost;
        entries["LimitLevelMax"] = _limitLevelMax;
        entries["IsLimitLevelMax"] = _isLimitLevelMax;
        entries["LimitLevelUpCategoryCost"] = _limitLevelUpCategoryCost;
        entries["LimitLevelUpStaticCost"] = _limitLevelUpStaticCost;
        entries["EnoughLimitLevelUpCategoryCost"] = _enoughLimitLevelUpCategoryCost;
        entries["EnoughLimitLevelUpStaticCost"] = _enoughLimitLevelUpStaticCost;
        entries["CanLimitLevelUp"] = _canLimitLevelUp;
        entries["OptionCount"] = _optionCount;
        entries["ChangeableOptionCount"] = _changeableOptionCount;
        entries["HasChangeableOption"] = _hasChangeableOption;
        entries["OptionChangeCost"] = _optionChangeCost;
        entries["EnoughOptionChangeCost"] = _enoughOptionChangeCost;
        entries["CanOptionChange"] = _canOptionChange;
    }

    /// <summary>
    /// Meant for a context with an item, because most handlers here lead to refreshes that read
    /// Instance. PingSystem gets the handler methods by name, and Unlisten has to name the same
    /// ones.
    /// </summary>
    private void Listen()
    {
        ListenToOwner();
        PingSystem.Listen<ItemLevelUpEvent>(this, OnLevelUp);
        PingSystem.Listen<ItemLevelResetEvent>(this, OnLevelReset);
        PingSystem.Listen<ItemUpgradeEvent>(this, OnUpgrade);
        PingSystem.Listen<ItemLimitLevelUpEvent>(this, OnLimitLevelUp);
        PingSystem.Listen<ItemOptionFavedEvent>(this, OnOptionFaved);
        PingSystem.Listen<ItemOptionChangedEvent>(this, OnOptionChanged);
        PingSystem.Listen<CurrencyEarnedEvent>(this, OnEarned);
        PingSystem.Listen<CurrencyConsumedEvent>(this, OnConsumed);
    }

    /// <summary>
    /// Can be called without the rest of Listen: RefreshOwner reads the Definition and the
    /// character list, so it works for an item that the player doesn't have.
    /// </summary>
    private void ListenToOwner() => PingSystem.Listen<CharacterUpgradeEvent>(this, OnOwnerUpgrade);

    /// <summary>
    /// Undoes both Listen and ListenToOwner: the owner's event and the eight others. A subscription
    /// added to Listen needs its counterpart here, or PingSystem would go on calling a context that
    /// is no longer in use.
    /// </summary>
    private void Unlisten()
    {
        PingSystem.Unlisten<CharacterUpgradeEvent>(this, OnOwnerUpgrade);
        PingSystem.Unlisten<ItemLevelUpEvent>(this, OnLevelUp);
        PingSystem.Unlisten<ItemLevelResetEvent>(this, OnLevelReset);
        PingSystem.Unlisten<ItemUpgradeEvent>(this, OnUpgrade);
        PingSystem.Unlisten<ItemLimitLevelUpEvent>(this, OnLimitLevelUp);
        PingSystem.Unlisten<ItemOptionFavedEvent>(this, OnOptionFaved);
        PingSystem.Unlisten<ItemOptionChangedEvent>(this, OnOptionChanged);
        PingSystem.Unlisten<CurrencyEarnedEvent>(this, OnEarned);
        PingSystem.Unlisten<CurrencyConsumedEvent>(this, OnConsumed);
    }

    /// <summary>
    /// Events are told apart by id. For an item without an owner, owner?.Id is null, which equals
    /// no real character id, so the event is passed over.
    /// </summary>
    private bool OnOwnerUpgrade(CharacterUpgradeEvent e) => Refresh(e.CharacterId == Definition.owner?.Id, RefreshOwner);
    private bool OnLevelUp(ItemLevelUpEvent e) => Refresh(e.itemId == ID, RefreshLevels);
    private bool OnLevelReset(ItemLevelResetEvent e) => Refresh(e.ItemId == ID, RefreshLevels);
    private bool OnUpgrade(ItemUpgradeEvent e) => Refresh(e.ItemId == ID, RefreshGrowth);
    private bool OnLimitLevelUp(ItemLimitLevelUpEvent e) => Refresh(e.ItemId == ID, RefreshLimits);
    private bool OnOptionFaved(ItemOptionFavedEvent e) => Refresh(e.ItemId == ID, RefreshOptions);
    private bool OnOptionChanged(ItemOptionChangedEvent e) => Refresh(e.ItemId == ID, RefreshOptions);
    /// <summary>
    /// Only the currency and the sign are passed on, not the amount, because the refresh asks the
    /// tools for the new state instead of adding up payments.
    /// </summary>
    private bool OnEarned(CurrencyEarnedEvent e) => OnCurrency(e.CurrencyId, 1);
    private bool OnConsumed(CurrencyConsumedEvent e) => OnCurrency(e.CurrencyId, -1);

    /// <summary>
    /// Runs the refresh only for an event that concerns this item or its owner, and returns the
    /// same answer to PingSystem. The caller has already compared the ids, so events of other items
    /// cost no more than that comparison.
    /// </summary>
    private static bool Refresh(bool isConcerned, Action refresh)
    {
        if (isConcerned) refresh();
        return isConcerned;
    }

    /// <summary>The first cost that takes the currency is looked at again.</summary>
    private bool OnCurrency(string id, int direction)
    {
        // Gives the lowest matching index, or -1 for a currency that none of the upgrades takes.
        // For example, the id of grade00 is stored at index 2, so unless a lower entry has the
        // same id, earning it runs RefreshGradeContextualCurrency00 with 1.
        int index = Array.IndexOf(_currencyIds, id);
        if (index >= 0) _currencyRefreshes[index](direction);
        return index >= 0;
    }

    /// <summary>What each upgrade takes never changes for an item. Battles pay all the time, so it is looked up once.</summary>
    private void FindCurrencies()
    {
        var item = Instance!;
        // The results of these calls are ignored on purpose of the null check below: a currency
        // that is missing comes out as null and is stored as a null id, which keeps the later
        // entries at their index.
        ItemLevelUpTools.GetCategoryLevelUpCurrency(item, out var levelCategory);
        ItemLevelUpTools.GetStaticLevelUpCurrency(item, out var levelStatic);
        ItemGradeUpTools.GetContextualUpgradeCurrency00(item, out var grade00);
        ItemGradeUpTools.GetContextualUpgradeCurrency01(item, out var grade01);
        ItemGradeUpTools.GetStaticUpgradeCurrency(item, out var gradeStatic);
        ItemLimitLevelUpTools.GetCategoryLimitLevelUpCurrency(item, out var limitCategory);
        ItemLimitLevelUpTools.GetStaticLimitLevelUpCurrency(item, out var limitStatic);
        ItemOptionChangeTools.GetOptionChangeCurrency(item, out var option);
        // The order is level 0 and 1, grade 2 to 4, limit level 5 and 6, option 7. It must match
        // the list of refreshes below: a change to one list alone would send payments to the wrong
        // cost.
        _currencyIds = [levelCategory?.Id, levelStatic?.Id, grade00?.Id, grade01?.Id, gradeStatic?.Id, limitCategory?.Id, limitStatic?.Id, option?.Id];
        _currencyRefreshes =
        [
            RefreshLevelCategoryCurrency, RefreshLevelStaticCurrency, RefreshGradeContextualCurrency00, RefreshGradeContextualCurrency01,
            RefreshGradeStaticCurrency, RefreshLimitCategoryCurrency, RefreshLimitStaticCurrency, RefreshOptionCurrency,
        ];
    }

    private void RefreshOwner()
    {
        // -1 stands for an item without an owner or an owner missing from the character instances.
        // It is below any grade from 0 up: with a required grade of 0, an owner at grade 0 passes,
        // while a missing one fails because -1 >= 0 is false.
        int grade = Definition.owner != null && CharacterFactory.Instance.Instances.TryGetValue(Definition.owner.Id, out var owner) ? owner.Grade : -1;
        _isMainOptionsApplied.Value = grade >= Definition.gradeForMainOptions;
        _isSubOptionsApplied.Value = grade >= Definition.gradeForSubOptions;
    }

    /// <summary>
    /// Reads everything that depends on the item. Limits and options are not called here because
    /// RefreshGrowth ends with them. RefreshOwner is not part of this and has to be called
    /// separately.
    /// </summary>
    private void RefreshAll()
    {
        FindCurrencies();
        RefreshLevels();
        RefreshGrowth();
    }

    /// <summary>
    /// Runs after a level-up or a level reset and from RefreshAll. _levelMost and _levelNextMost
    /// are left to RefreshLimits, since they follow the limit level and not the level.
    /// </summary>
    private void RefreshLevels()
    {
        var item = Instance!;
        _level.Value = item.Level + 1;
        _isLevelMost.Value = ItemLevelUpTools.IsLevelMost(item);
        // Reads _isLevelMost, so that has to be set first. A stored level of 4 gives 4 + 2 = 6 as
        // the next shown level, or 4 + 1 = 5 at the present cap, the same as the current one.
        _levelNext.Value = item.Level + (_isLevelMost.Value ? 1 : 2);
        _levelMax.Value = ItemLevelUpTools.LevelMax(item) + 1;
        _isLevelMax.Value = ItemLevelUpTools.IsLevelMax(item);
        _hasAnyLevels.Value = item.HasAnyLevels();
        RefreshLevelCategoryCurrency(0);
        RefreshLevelStaticCurrency(0);
    }

    private void RefreshLevelCategoryCurrency(int direction)
    {
        // If MayChange answers no, cost, flag and _canLevelUp all keep their values, which spares
        // the lookups below during frequent payments.
        if (!Upgrades.MayChange(_enoughLevelUpCategoryCost.Value, direction)) return;
        _levelUpCategoryCost.Value = ItemLevelUpTools.GetCategoryLevelUpCost(Instance!);
        _enoughLevelUpCategoryCost.Value = ItemLevelUpTools.CheckCategoryLevelUpCost(Instance!, out _);
        // Asked again in both level currency refreshes, since either currency can tip the answer.
        _canLevelUp.Value = ItemLevelUpTools.CanLevelUp(Instance!, out _);
    }

    private void RefreshLevelStaticCurrency(int direction)
    {
        if (!Upgrades.MayChange(_enoughLevelUpStaticCost.Value, direction)) return;
        _levelUpStaticCost.Value = ItemLevelUpTools.GetStaticLevelUpCost(Instance!);
        _enoughLevelUpStaticCost.Value = ItemLevelUpTools.CheckStaticLevelUpCost(Instance!, out _);
        _canLevelUp.Value = ItemLevelUpTools.CanLevelUp(Instance!, out _);
    }

    /// <summary>All that a grade opens or closes.</summary>
    private void RefreshGrowth()
    {
        var item = Instance!;
        (_gradeLevel.Value, _gradeLevelPlusOne.Value) = (item.Grade, item.Grade + 1);
        _isGradeLevelMax.Value = ItemGradeUpTools.IsGradeMax(item);
        // These three calls each end in RefreshCanGradeUp, so a single pass can announce a
        // possible grade-up as many as three times. Listeners have to cope with repeats.
        RefreshGradeContextualCurrency00(0);
        RefreshGradeContextualCurrency01(0);
        RefreshGradeStaticCurrency(0);
        // An item upgrade event leads only to RefreshGrowth, so without these two calls limits and
        // options would still show the state from before the new grade.
        RefreshLimits();
        RefreshOptions();
    }

    private void RefreshGradeContextualCurrency00(int direction)
    {
        // The gate needs the old flag, so this test has to stay above the line that overwrites it.
        if (!Upgrades.MayChange(_enoughGradeLevelUpContextualCost00.Value, direction)) return;
        _gradeLevelUpContextualCost00.Value = ItemGradeUpTools.GetContextualUpgradeCost00(Instance!);
        _enoughGradeLevelUpContextualCost00.Value = ItemGradeUpTools.CheckContextualUpgradeCost00(Instance!);
        RefreshCanGradeUp();
    }

    /// <summary>
    /// Has its own flag as gate, so a payment in this currency leaves the other two grade costs
    /// alone. Only _canGradeLevelUp is shared by the three.
    /// </summary>
    private void RefreshGradeContextualCurrency01(int direction)
    {
        if (!Upgrades.MayChange(_enoughGradeLevelUpContextualCost01.Value, direction)) return;
        _gradeLevelUpContextualCost01.Value = ItemGradeUpTools.GetContextualUpgradeCost01(Instance!);
        _enoughGradeLevelUpContextualCost01.Value = ItemGradeUpTools.CheckContextualUpgradeCost01(Instance!);
        RefreshCanGradeUp();
    }

    private void RefreshGradeStaticCurrency(int direction)
    {
        if (!Upgrades.MayChange(_enoughGradeLevelUpStaticCost.Value, direction)) return;
        _gradeLevelUpStaticCost.Value = ItemGradeUpTools.GetStaticUpgradeCost(Instance!);
        _enoughGradeLevelUpStaticCost.Value = ItemGradeUpTools.CheckStaticUpgradeCost(Instance!);
        RefreshCanGradeUp();
    }

    /// <summary>
    /// Takes the answer from CanUpgrade instead of combining the three _enough flags, so a
    /// condition other than the price belongs in that tool and not here.
    /// </summary>
    private void RefreshCanGradeUp()
    {
        _canGradeLevelUp.Value = ItemGradeUpTools.CanUpgrade(Instance!);
        TellPossible(ItemUpgradeType.GradeLevel, _canGradeLevelUp.Value);
    }

    /// <summary>
    /// Runs after a limit upgrade and at the end of a grade refresh. The limit level decides how
    /// far the level can rise, so some level values are written here along with the limit's own.
    /// </summary>
    private void RefreshLimits()
    {
        var item = Instance!;
        // Has to be set before _levelNextMost, which chooses its formula by it.
        _isLimitLevelMax.Value = ItemLimitLevelUpTools.IsLimitLevelMax(item);
        _levelMost.Value = ItemLevelUpTools.LevelMost(item) + 1;
        // Shows the level cap after the next limit upgrade. At a stored limit level of 2,
        // LevelMost is asked about limit level 3, and an answer of 39 is shown as 40. At the
        // highest limit level there is no next one to ask about, so LevelMax is used.
        _levelNextMost.Value = (_isLimitLevelMax.Value ? ItemLevelUpTools.LevelMax(item) : ItemLevelUpTools.LevelMost(item, item.LimitLevel + 1)) + 1;
        // The level is the same as before, but its cap may have moved, so an item that was held at
        // the cap may be free to level up again. A limit upgrade doesn't pass through
        // RefreshLevels, so both flags are renewed here.
        _isLevelMost.Value = ItemLevelUpTools.IsLevelMost(item);
        _canLevelUp.Value = ItemLevelUpTools.CanLevelUp(item, out _);
        _isLimitLevelMost.Value = ItemLimitLevelUpTools.IsLimitLevelMost(item);
        _limitLevel.Value = item.LimitLevel + 1;
        // A stored limit level of 2 is shown as 3 with 4 as the next, or with 3 again if the item
        // can't go higher now.
        _limitLevelNext.Value = item.LimitLevel + (_isLimitLevelMost.Value ? 1 : 2);
        _limitLevelMost.Value = ItemLimitLevelUpTools.LimitLevelMost(item);
        _limitLevelMax.Value = ItemLimitLevelUpTools.LimitLevelMax(item);
        RefreshLimitCategoryCurrency(0);
        RefreshLimitStaticCurrency(0);
    }

    /// <summary>
    /// Works like the level costs: the old flag and the direction decide whether a recount is
    /// needed, and both limit currencies end in RefreshCanLimitUp.
    /// </summary>
    private void RefreshLimitCategoryCurrency(int direction)
    {
        if (!Upgrades.MayChange(_enoughLimitLevelUpCategoryCost.Value, direction)) return;
        _limitLevelUpCategoryCost.Value = ItemLimitLevelUpTools.GetCategoryLimitLevelUpCost(Instance!);
        _enoughLimitLevelUpCategoryCost.Value = ItemLimitLevelUpTools.CheckCategoryLimitLevelUpCost(Instance!);
        RefreshCanLimitUp();
    }

    private void RefreshLimitStaticCurrency(int direction)
    {
        if (!Upgrades.MayChange(_enoughLimitLevelUpStaticCost.Value, direction)) return;
        _limitLevelUpStaticCost.Value = ItemLimitLevelUpTools.GetStaticLimitLevelUpCost(Instance!);
        _enoughLimitLevelUpStaticCost.Value = ItemLimitLevelUpTools.CheckStaticLimitLevelUpCost(Instance!);
        RefreshCanLimitUp();
    }

    /// <summary>
    /// Announces a true answer each time it runs, not just when the value turns from false to true.
    /// </summary>
    private void RefreshCanLimitUp()
    {
        _canLimitLevelUp.Value = ItemLimitLevelUpTools.CanLimitLevelUp(Instance!);
        TellPossible(ItemUpgradeType.LimitLevel, _canLimitLevelUp.Value);
    }

    /// <summary>
    /// Runs after an option was marked or changed, and whenever the grade is refreshed.
    /// </summary>
    private void RefreshOptions()
    {
        _optionCount.Value = ItemOptionChangeTools.OptionCount(Instance!);
        _changeableOptionCount.Value = ItemOptionChangeTools.ChangeableOptionCount(Instance!);
        _hasChangeableOption.Value = _changeableOptionCount.Value > 0;
        // The cost is read here and not in RefreshOptionCurrency, unlike the other groups. A
        // payment therefore only checks again whether the known cost can be met.
        _optionChangeCost.Value = ItemOptionChangeTools.GetOptionChangeCost(Instance!);
        RefreshOptionCurrency(0);
    }

    /// <summary>
    /// Also called directly by currency events, as the last entry of _currencyRefreshes, so it must
    /// not rely on RefreshOptions having just run.
    /// </summary>
    private void RefreshOptionCurrency(int direction)
    {
        if (!Upgrades.MayChange(_enoughOptionChangeCost.Value, direction)) return;
        _enoughOptionChangeCost.Value = ItemOptionChangeTools.CheckOptionChangeCost(Instance!);
        _canOptionChange.Value = ItemOptionChangeTools.CanOptionChange(Instance!);
        TellPossible(ItemUpgradeType.Option, _canOptionChange.Value);
    }

    /// <summary>
    /// Pings ProjectManager.I only when the upgrade is possible. A change to false is not
    /// announced, so a listener can't learn from this event that an upgrade is no longer possible.
    /// The message carries the type of upgrade but not the item.
    /// </summary>
    private static void TellPossible(ItemUpgradeType type, bool isPossible)
    {
        if (isPossible) PingSystem.Ping(ProjectManager.I, new ItemPropertyChanged(type));
    }
}
