namespace Stellan.DataBind;

/// <summary>A stat of a weapon, a piece of armour or an artifact.</summary>
public sealed class ItemSpecContext : SpecContext<ItemSpecContext, Item>
{
    /// <summary>Creates a context for each stat of the item. The item itself is null if the player doesn't have it.</summary>
    internal static ItemSpecContext[] MakeAll(ItemDefinition definition, Item? item) => [.. definition.specBase.Select((data, i) =>
    {
        var context = new ItemSpecContext();
        if (item != null) context.Initialize(item, i, data.property);
        else context.Initialize(definition, i, data.property);
        return context;
    })];

    public void Initialize(ItemDefinition definition, int index, IGameProperty property) => SetProperty(index, property);

    protected override void Follow()
    {
        Follow<ItemLevelUpEvent>(ID, static e => e.itemId, ValuePart);
        Follow<ItemLimitLevelUpEvent>(ID, static e => e.ItemId, ValuePart);
        Follow<ItemUpgradeEvent>(ID, static e => e.ItemId, ValuePart | GradePart);
    }

    protected override int ReadValue() => Owned.Specs[Property.Id];

    protected override int? WorkOutNextLevel() => ItemLevelUpTools.IsLevelMost(Owned) ? null : Owned.GetSpecAt(Owned.Definition.specBase[Index], Owned.Level + 1, Owned.Grade);

    protected override int? WorkOutNextGrade() => ItemGradeUpTools.IsGradeMax(Owned) ? null : Owned.GetSpecAt(Owned.Definition.specBase[Index], Owned.Level, Owned.Grade + 1);

    protected override int WorkOutLowerGrade()
    {
        var snapshot = ItemSnapshot.Dummy;
        snapshot.Import(Owned);
        snapshot.Grade = Math.Max(0, snapshot.Grade - 1);
        return ItemFactory.Instance.GetItemSpec(snapshot)[Property.Id];
    }
}
