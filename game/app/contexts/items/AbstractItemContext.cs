namespace Stellan.DataBind;

/// <summary>Common base for the contexts of weapons, armour and artifacts.</summary>
public abstract class AbstractItemContext<TSelf>(ContextTable<TSelf> table, Price<Item>[] prices) : UpgradeContext<TSelf, Item>(table, prices) where TSelf : AbstractItemContext<TSelf>
{
    private ItemSpecContext[]? _specs;

    public ItemDefinition Definition { get; protected set; } = null!;

    public override string ID => Instance?.Id ?? Definition.Id;

    public int SpecCount => Specs.Length;

    /// <summary>Created when a screen first shows them.</summary>
    private ItemSpecContext[] Specs => _specs ??= ItemSpecContext.MakeAll(Definition, Instance);

    public override void Deinitialize()
    {
        foreach (var spec in _specs ?? []) spec.Deinitialize();
        _specs = null;
        base.Deinitialize();
    }

    public ItemSpecContext GetSpecContext(int index) => Specs[index];

    public ItemSpecContext? GetSpecContext(string id) => Array.Find(Specs, s => s.Property.Id == id);
}
