namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A codex entry that gathers stacks for a character, a race or an element.</summary>
public sealed class CollectibleDefinition : AbstractInstanceDefinitionKeyValueBased<CollectibleDefinition>
{
    /// <summary>Character, race or element whose stacks are gathered.</summary>
    [Authored(Required = true)] public AbstractDefinitionAsset target;

    /// <summary>Whether the collectible has its own icon instead of the target's.</summary>
    [Authored] public bool overrideIcon;

    /// <summary>Icon on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Tier of the collectible.</summary>
    [Authored] public Tier? tier;

    public override string TypeName => "Collectible";
    public override Sprite? Icon => icon;
    public override string NameKey => $"{Id}.Name";
    public override string DescKey => $"{Id}.Desc";

    /// <summary>Format of the text key for the kind of collectible, with the target's type as {0}.</summary>
    public string TypeNameKey => "Collectible.Type.{0}";

    public UserDataChunkItem CreateSaveData() => UserDataChunkItem.CreateItem(Id);
}

/// <summary>Requirements and rewards of the collectibles' levels.</summary>
public sealed class CollectibleLevelTable : AbstractReference<CollectibleLevelTable>
{
    /// <summary>Number of stacks that the next level costs, by the current level.</summary>
    [Authored] public int[] stackTable = [];

    /// <summary>Reward for each new level.</summary>
    [Authored] public PromotableRewardDefinition reward = new();

    public override string TypeName => "CollectibleLevelTable";
    public override Sprite? Icon => null;
    public override string? NameKey => null;
    public override string? DescKey => null;

    public int LevelLimit => stackTable.Length - 1;

    public int GetStackRequirement(int level) => stackTable[level];

    public CurrencyExpression GetLevelUpReward(int level) => reward.ToCurrencyExpression(level);
}
