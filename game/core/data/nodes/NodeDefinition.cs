using Corvane.Halcyte.Components;

namespace Corvane.Halcyte.FactoryTypes;

public static class NodeSaveData
{
    public const string IsUnlockedKey = "u";
    public const string IsConqueredKey = "c";

    /// <summary>Key of the number of game seconds since the place last paid.</summary>
    public const string HarvestSecondsKey = "h";
}

/// <summary>Design data of a place on the map.</summary>
public sealed class NodeDefinition : AbstractInstanceDefinitionKeyValueBased<NodeDefinition>
{
    /// <summary>Icon on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Picture behind the place.</summary>
    [Authored] public Sprite? background;

    /// <summary>Number of characters that can be stationed there.</summary>
    [Authored] public int rosterLimit;

    /// <summary>Whether the place is saved, and its characters are unavailable elsewhere.</summary>
    [Authored] public bool isPersistent;

    /// <summary>Figure of the foe on the place's page; none when left out.</summary>
    [Authored] public DummyCharacterGameObject? dummyCreep;

    /// <summary>Looks from which the foe's is chosen.</summary>
    [Authored] public Sprite[] dummyCreepSprites = [];

    public override string TypeName => "Node";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Node.{Id}.Name";
    public override string DescKey => $"Node.{Id}.Desc";
    public string NotUnlockedMessageKey => "System.Node.NotUnlocked";
    public string UnlockConditionMessageKey => "System.Node.UnlockCondition";
    public string NotConqueredMessageKey => "System.Node.NotConquered";
    public string ConquerConditionMessageKey => "System.Node.ConquerCondition";

    public UserDataChunkItem CreateSaveData()
    {
        var item = UserDataChunkItem.CreateItem(Id);
        for (int i = 0; i < rosterLimit; i++) item.ls.Add(null);
        return item;
    }

    internal void TestToggleUnlock()
    {
        if (NodeFactory.Instance?.Instances.GetValueOrDefault(Id) is { } node) node.SetIsUnlocked(!node.IsUnlocked);
    }

    internal void TestToggleConquer()
    {
        if (NodeFactory.Instance?.Instances.GetValueOrDefault(Id) is { } node) node.SetIsConquered(!node.IsConquered);
    }
}
