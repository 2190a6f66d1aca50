using Corvane.Halcyte.Components;

namespace Corvane.Halcyte.FactoryTypes;

public static class NodeSaveData
{
    public const string IsUnlockedKey = "u";
    public const string IsConqueredKey = "c";

    /// <summary>Game seconds since the place last paid.</summary>
    public const string HarvestSecondsKey = "h";
}

/// <summary>Design data of one place on the world's map.</summary>
public sealed class NodeDefinition : AbstractInstanceDefinitionKeyValueBased<NodeDefinition>
{
    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>The picture behind it.</summary>
    [Authored] public Sprite? background;

    /// <summary>How many can be stationed there.</summary>
    [Authored] public int rosterLimit;

    /// <summary>Who is stationed there is really away.</summary>
    [Authored] public bool isPersistent;

    /// <summary>The foe that stands on the place's page; none when left out.</summary>
    [Authored] public DummyCharacterGameObject? dummyCreep;

    /// <summary>One of them is that foe's figure.</summary>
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
