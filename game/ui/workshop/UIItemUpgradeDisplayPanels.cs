namespace Stellan.Beta;

/// <summary>One way to upgrade items.</summary>
public abstract class UIItemUpgradeDisplayAbstractPanel : AbstractUpgradePanel<Item, ItemUpgradeType>, IPingReceiver
{
    /// <summary>Shows the chosen item to everything below it.</summary>
    [Authored(Required = true)] public ItemContextHolder contextHolder;

    /// <summary>The chosen item changed.</summary>
    [Authored] public BindableEvent onLevelUpEvent { get; } = new();

    public Item? Item => Chosen;

    /// <summary>All items can be upgraded at once.</summary>
    public abstract bool UseInvokeAll { get; }

    protected override string NotSelectedKey => SettingHub.I.Item.notSelectedMsgKey;

    public override void Show(Item? thing)
    {
        if (thing != null) contextHolder.SetContext(thing);
        else contextHolder.RemoveContext();
    }

    /// <summary>Goes through them one after the other, the first ones get what there is first.</summary>
    /// <param name="things">In their order.</param>
    /// <param name="findSteps">What each further step of an item costs.</param>
    /// <param name="raise">Does one.</param>
    /// <param name="rise">Does it to a copy, which tells what the item is worth afterwards.</param>
    /// <param name="copies">All of them.</param>
    protected static RisePlan Reckon(List<Item> things, Func<Item, IEnumerable<(Currency? Currency, int Cost)[]>> findSteps, Func<Item, bool> raise, Action<ItemSnapshot> rise, out Dictionary<Item, ItemSnapshot> copies)
    {
        var plan = new RisePlan();
        var risen = copies = [];
        foreach (var item in things)
        {
            var copy = copies[item] = new ItemSnapshot();
            copy.Import(item);
            foreach (var step in findSteps(item))
            {
                if (!plan.TryAdd(item, () => raise(item), step)) break;
                rise(copy);
            }
        }
        var calculator = (FablewickPlayerCharacterSpecCalculator)CharacterFactory.Instance.playerCharacterSpecCalculator;
        plan.ScoreOf = hero => calculator.GetBattleScore(hero, item => risen.TryGetValue(item, out var copy) ? (copy.Level, copy.Grade) : (item.Level, item.Grade));
        return plan;
    }

    protected bool OnChanged(string itemId)
    {
        if (Item?.Id != itemId) return false;
        onLevelUpEvent.Invoke();
        return true;
    }
}

/// <summary>Raises grades.</summary>
public sealed class UIItemUpgradeDisplayGradePanel : UIItemUpgradeDisplayAbstractPanel
{
    public override ItemUpgradeType UpgradeType => ItemUpgradeType.GradeLevel;

    public override bool UseInvokeAll => true;

    public void Invoke() => Try(ItemGradeUpTools.TryUpgrade);

    public override bool IsDue(Item thing) => ItemGradeUpTools.CanUpgrade(thing);

    public override RisePlan Reckon(List<Item> things) => Reckon(things, static i => ItemGradeUpTools.GetSteps(i), static i => ItemGradeUpTools.TryUpgrade(i, out _), static i => i.Grade++, out _);

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<ItemUpgradeEvent>(OnUpgrade);
    }

    private bool OnUpgrade(ItemUpgradeEvent message) => OnChanged(message.ItemId);
}

/// <summary>Raises the levels up to which items can grow.</summary>
public sealed class UIItemUpgradeDisplayLimitPanel : UIItemUpgradeDisplayAbstractPanel
{
    public override ItemUpgradeType UpgradeType => ItemUpgradeType.LimitLevel;

    public override string InvokeAllMessageKey => "Workshop.AllLimitsMessage";

    public override bool UseInvokeAll => true;

    public void Invoke() => Try(ItemLimitLevelUpTools.TryLimitLevelUp);

    public override bool IsDue(Item thing) => ItemLimitLevelUpTools.IsWorthRaising(thing);

    public override bool IsInvokeAllPossible(List<Item> things) => things.Exists(static i => ItemLimitLevelUpTools.CanLimitLevelUp(i));

    /// <summary>The limit itself makes nobody stronger.</summary>
    public override string GainsKey => "Upgrade.GainsByLevels";

    /// <summary>Ore that is left pays for the levels behind limits that had been reached: what these bring the lanes is told.</summary>
    public override RisePlan Reckon(List<Item> things)
    {
        var plan = Reckon(things, static i => ItemLimitLevelUpTools.GetSteps(i), static i => ItemLimitLevelUpTools.TryLimitLevelUp(i, out _), static i => i.LimitLevel++, out var copies);
        var bill = new RiseBill(plan.Bill);
        foreach (var (item, copy) in copies)
        {
            if (!ItemLevelUpTools.IsLevelMost(item) || !ProjectManager.ItemModule.IsWornInLane(item)) continue;
            ItemLevelUpTools.GetStaticLevelUpCurrency(item, out var ore);
            ItemLevelUpTools.GetCategoryLevelUpCurrency(item, out var parts);
            while (!ItemLevelUpTools.IsLevelMost(copy) && bill.TryAdd(item, (ore, ItemLevelUpTools.GetStaticLevelUpCost(copy)), (parts, ItemLevelUpTools.GetCategoryLevelUpCost(copy)))) copy.Level++;
        }
        return plan;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<ItemLimitLevelUpEvent>(OnLimitLevelUp);
    }

    private bool OnLimitLevelUp(ItemLimitLevelUpEvent message) => OnChanged(message.ItemId);
}
