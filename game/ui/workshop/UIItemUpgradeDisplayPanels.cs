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

    protected static RiseBill Reckon(List<Item> things, Func<Item, IEnumerable<(Currency? Currency, int Cost)[]>> findSteps)
    {
        var bill = new RiseBill();
        foreach (var item in things)
            foreach (var step in findSteps(item))
                if (!bill.TryAdd(item, step)) break;
        return bill;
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

    public override void InvokeAll(List<Item> things)
    {
        foreach (var item in things)
            while (ItemGradeUpTools.CanUpgrade(item) && ItemGradeUpTools.TryUpgrade(item, out _)) { }
    }

    public override RiseBill Reckon(List<Item> things) => Reckon(things, static i => ItemGradeUpTools.GetSteps(i));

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

    public override void InvokeAll(List<Item> things)
    {
        foreach (var item in things)
            while (ItemLimitLevelUpTools.CanLimitLevelUp(item) && ItemLimitLevelUpTools.TryLimitLevelUp(item, out _)) { }
    }

    public override RiseBill Reckon(List<Item> things) => Reckon(things, static i => ItemLimitLevelUpTools.GetSteps(i));

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<ItemLimitLevelUpEvent>(OnLimitLevelUp);
    }

    private bool OnLimitLevelUp(ItemLimitLevelUpEvent message) => OnChanged(message.ItemId);
}
