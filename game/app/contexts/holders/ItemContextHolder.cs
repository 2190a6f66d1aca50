using Debug = Stellan.DataBind.Debug;

namespace Stellan.Beta;

/// <summary>Provides a weapon or a piece of armour to all objects below it.</summary>
public sealed class ItemContextHolder : EntityContextHolder<ItemContext>
{
    /// <summary>The item that is shown from the start.</summary>
    [Authored] public ItemDefinition? item;

    public ItemDefinition? Definition { get; private set; }

    public Item? Item { get; private set; }

    public override void SetContext()
    {
        if (item == null) return;
        if (ItemFactory.Instance.Instances.TryGetValue(item.Id, out var owned)) SetContext(owned);
        else SetContext(item, 0, 0);
    }

    public void SetContext(Item? value)
    {
        if (value == null || !IsItem(value.Definition)) return;
        RemoveContext();
        (Definition, Item) = (value.Definition, value);
        Attach(DataHub.ItemContexts[value], false);
    }

    public void SetContext(ItemDefinition? definition, int grade, int level)
    {
        if (definition == null || !IsItem(definition)) return;
        RemoveContext();
        Definition = definition;
        var context = new ItemContext();
        context.Initialize(definition, grade, level);
        Attach(context, true);
    }

    protected override void Deinitialize(ItemContext context) => context.Deinitialize();

    protected override void Forget() => (Definition, Item) = (null, null);

    private static bool IsItem(ItemDefinition definition)
    {
        if (definition.category != ItemCategory.Artifact) return true;
        Debug.LogError($"ContextHolder: {definition.Id} is not an item.");
        return false;
    }
}
