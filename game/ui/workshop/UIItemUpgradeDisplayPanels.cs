namespace Stellan.Beta;

/// <summary>Base of the panels of the upgrade screen, each of which upgrades items in one way.</summary>
public abstract class UIItemUpgradeDisplayAbstractPanel : AbstractUpgradePanel<Item, ItemUpgradeType>, IPingReceiver
{
    /// <summary>Provides the chosen item to everything below it.</summary>
    [Authored(Required = true)] public ItemContextHolder contextHolder;

    /// <summary>Raised when the chosen item has changed.</summary>
    [Authored] public BindableEvent onLevelUpEvent { get; } = new();

    public Item? Item => Chosen;

    /// <summary>Whether all items can be upgraded at once.</summary>
    public abstract bool UseInvokeAll { get; }

    protected override string NotSelectedKey => SettingHub.I.Item.notSelectedMsgKey;

    public override void Show(Item? thing)
    {
        if (thing != null) contextHolder.SetContext(thing);
        else contextHolder.RemoveContext();
    }

    /// <summary>Plans the steps for one item after the other.</summary>
    /// <param name="things">The items to raise. The first ones get the currencies first.</param>
    /// <param name="addSteps">
    /// Adds an item's steps to the plan, and raises the copy by them. The copy is used to calculate what the item is worth afterwards.
    /// </param>
    /// <param name="lookFurther">Raises the copy by what the player can do after all items have risen.</param>
    protected static RisePlan Reckon(List<Item> things, Action<RisePlan, Item, ItemSnapshot> addSteps, Action<RisePlan, Item, ItemSnapshot>? lookFurther = null)
    {
        var (plan, copies) = (new RisePlan(), new Dictionary<Item, ItemSnapshot>());
        foreach (var item in things)
        {
            var copy = copies[item] = new ItemSnapshot();
            copy.Import(item);
            addSteps(plan, item, copy);
        }
        foreach (var (item, copy) in copies) lookFurther?.Invoke(plan, item, copy);
        var calculator = (FablewickPlayerCharacterSpecCalculator)CharacterFactory.Instance.playerCharacterSpecCalculator;
        plan.ScoreOf = hero => calculator.GetBattleScore(hero, item => copies.TryGetValue(item, out var copy) ? (copy.Level, copy.Grade) : (item.Level, item.Grade));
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

    public override RisePlan Reckon(List<Item> things) => Reckon(things, static (plan, item, copy) =>
    {
        foreach (var step in ItemGradeUpTools.GetSteps(item))
        {
            if (!plan.TryAdd(item, () => ItemGradeUpTools.TryUpgrade(item, out _), step)) return;
            copy.Grade++;
        }
    });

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

    public override bool CanRise(Item thing) => ItemLimitLevelUpTools.CanLimitLevelUp(thing);

    /// <summary>Uses a text about levels, because a higher limit by itself makes nobody stronger.</summary>
    public override string GainsKey => "Upgrade.GainsByLevels";

    /// <summary>
    /// Also counts the levels that the new limits open, as far as enough ore and parts are left, for items that were at their limit and are
    /// worn in a lane.
    /// </summary>
    public override RisePlan Reckon(List<Item> things) => Reckon(things, static (plan, item, copy) =>
    {
        foreach (var step in ItemLimitLevelUpTools.GetSteps(item))
        {
            if (!plan.TryAdd(item, () => ItemLimitLevelUpTools.TryLimitLevelUp(item, out _), step)) return;
            copy.LimitLevel++;
        }
    }, static (plan, item, copy) =>
    {
        if (!plan.Bill.HasRisen(item) || !ItemLevelUpTools.IsLevelMost(item) || !ProjectManager.ItemModule.IsWornInLane(item)) return;
        ItemLevelUpTools.GetStaticLevelUpCurrency(item, out var ore);
        ItemLevelUpTools.GetCategoryLevelUpCurrency(item, out var parts);
        while (!ItemLevelUpTools.IsLevelMost(copy) && plan.TryForesee(item, (ore, ItemLevelUpTools.GetStaticLevelUpCost(copy)), (parts, ItemLevelUpTools.GetCategoryLevelUpCost(copy)))) copy.Level++;
    });

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<ItemLimitLevelUpEvent>(OnLimitLevelUp);
    }

    private bool OnLimitLevelUp(ItemLimitLevelUpEvent message) => OnChanged(message.ItemId);
}
