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

    public sealed override bool IsDue(Item thing) => ProjectManager.ItemModule.IsDue(thing, UpgradeType);

    public override void Show(Item? thing)
    {
        if (thing != null) contextHolder.SetContext(thing);
        else contextHolder.RemoveContext();
    }

    /// <summary>Supplies are scarce: what is worn in the lanes comes first.</summary>
    protected List<Item> FindDue(List<Item> things) => [.. ProjectManager.ItemModule.InOrder(things.Where(IsDue))];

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

    public override void InvokeAll(List<Item> things)
    {
        foreach (var item in FindDue(things))
            while (ItemGradeUpTools.CanUpgrade(item) && ItemGradeUpTools.TryUpgrade(item, out _)) { }
    }

    public override RiseBill Reckon(List<Item> things)
    {
        var bill = new RiseBill();
        foreach (var item in FindDue(things))
            foreach (var step in ItemGradeUpTools.GetSteps(item))
                if (!bill.TryAdd(item, step)) break;
        return bill;
    }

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

    public override bool UseInvokeAll => true;

    public void Invoke() => Try(ItemLimitLevelUpTools.TryLimitLevelUp);

    public override string InvokeAllMessageKey => "Workshop.AllLimitsMessage";

    /// <summary>Some could still be raised one by one.</summary>
    public override string InvokeAllRefusalKey(List<Item> things) => things.Exists(static i => ItemLimitLevelUpTools.CanLimitLevelUp(i)) ? "Workshop.NoLimitReached" : "";

    /// <summary>One step each: with it there are levels to win again.</summary>
    public override void InvokeAll(List<Item> things)
    {
        foreach (var item in FindDue(things)) ItemLimitLevelUpTools.TryLimitLevelUp(item, out _);
    }

    public override RiseBill Reckon(List<Item> things)
    {
        var bill = new RiseBill();
        foreach (var item in FindDue(things)) bill.TryAdd(item, ItemLimitLevelUpTools.GetPrice(item));
        return bill;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<ItemLimitLevelUpEvent>(OnLimitLevelUp);
    }

    private bool OnLimitLevelUp(ItemLimitLevelUpEvent message) => OnChanged(message.ItemId);
}
