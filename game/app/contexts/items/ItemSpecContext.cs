using Corvane.EngineTools.GameDataSystem;
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;
using Corvane.Halcyte.Types;

namespace Stellan.DataBind;

/// <summary>One of an item's stats, and what it would be a grade lower.</summary>
public sealed class ItemSpecContext : AbstractContext, IPingReceiver
{
    private readonly Property<object> _value = new(), _valueOnGradeDown = new();

    public Item? Instance { get; private set; }
    public int Index { get; private set; } = -1;
    public IGameProperty? Property { get; private set; }

    public override string ID => Instance?.Id ?? "";

    public void Initialize(Item item, int index, IGameProperty property)
    {
        (Instance, Index, Property) = (item, index, property);
        RefreshValue();
        RefreshGradeDown();
        PingSystem.Listen<ItemLevelUpEvent>(this, OnLevelUp);
        PingSystem.Listen<ItemUpgradeEvent>(this, OnUpgrade);
    }

    /// <summary>Only the stat's name.</summary>
    public void Initialize(ItemDefinition definition, int index, IGameProperty property) => (Instance, Index, Property) = (null, index, property);

    public void Deinitialize()
    {
        PingSystem.Unlisten<ItemLevelUpEvent>(this, OnLevelUp);
        PingSystem.Unlisten<ItemUpgradeEvent>(this, OnUpgrade);
        (Instance, Property, Index) = (null, null, -1);
    }

    protected override Dictionary<string, object?> GetDictionary() => new()
    {
        ["NameKey"] = Property!.NameKey,
        ["DescriptionKey"] = Property.DescKey,
        ["Value"] = _value,
        ["ValueOnGradeDown"] = _valueOnGradeDown,
    };

    private void RefreshValue() => _value.Value = CharacterSpecContext.Show(Property!, Instance!.Specs[Property!.Id]);

    private void RefreshGradeDown()
    {
        var snapshot = ItemSnapshot.Dummy;
        snapshot.Import(Instance!);
        snapshot.Grade = Math.Max(0, snapshot.Grade - 1);
        _valueOnGradeDown.Value = CharacterSpecContext.Show(Property!, ItemFactory.Instance.GetItemSpec(snapshot)[Property!.Id]);
    }

    private bool OnLevelUp(ItemLevelUpEvent e)
    {
        if (e.itemId != ID) return false;
        RefreshValue();
        return true;
    }

    private bool OnUpgrade(ItemUpgradeEvent e)
    {
        if (e.ItemId != ID) return false;
        RefreshValue();
        RefreshGradeDown();
        return true;
    }
}
