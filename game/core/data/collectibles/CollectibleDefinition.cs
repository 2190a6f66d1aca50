namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Something that gathers stacks of what it names: a character, a race, an element.</summary>
public sealed class CollectibleDefinition : AbstractInstanceDefinitionKeyValueBased<CollectibleDefinition>
{
    /// <summary>The character, people or element whose stacks it gathers.</summary>
    [Authored(Required = true)] public AbstractDefinitionAsset target;

    /// <summary>Its icon is not the target's.</summary>
    [Authored] public bool overrideIcon;

    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>How rare it is.</summary>
    [Authored] public Tier? tier;

    public override string TypeName => "Collectible";
    public override Sprite? Icon => icon;
    public override string NameKey => $"{Id}.Name";
    public override string DescKey => $"{Id}.Desc";

    /// <summary>A format that takes the target's kind.</summary>
    public string TypeNameKey => "Collectible.Type.{0}";

    public UserDataChunkItem CreateSaveData() => UserDataChunkItem.CreateItem(Id);
}

/// <summary>What each level of a collectible asks for and gives.</summary>
public sealed class CollectibleLevelTable : AbstractReference<CollectibleLevelTable>
{
    /// <summary>Stacks needed for each next level.</summary>
    [Authored] public int[] stackTable = [];

    /// <summary>What the player gets each time an entry rises.</summary>
    [Authored] public PromotableRewardDefinition reward = new();

    public override string TypeName => "CollectibleLevelTable";
    public override Sprite? Icon => null;
    public override string? NameKey => null;
    public override string? DescKey => null;

    public int LevelLimit => stackTable.Length - 1;

    public int GetStackRequirement(int level) => stackTable[level];

    public CurrencyExpression GetLevelUpReward(int level) => reward.ToCurrencyExpression(level);
}
