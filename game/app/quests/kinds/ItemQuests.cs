namespace Stellan.Alpha;

/// <summary>Levels that items of one category rise.</summary>
public sealed class ItemLevelUpQuestAsset : AbstractCountQuestAsset
{
    /// <summary>The category.</summary>
    [Authored] public ItemCategory itemCategory;

    public override AbstractQuest GetScript() => new ItemLevelUpQuest(this);
}

public sealed class ItemLevelUpQuest(ItemLevelUpQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountItemLevels(asset.itemCategory);
}

/// <summary>Levels that items of one category rise, without end.</summary>
public sealed class ItemLevelUpAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    /// <summary>The category.</summary>
    [Authored] public ItemCategory itemCategory;

    public override AbstractQuest GetScript() => new ItemLevelUpAccumulateQuest(this);
}

public sealed class ItemLevelUpAccumulateQuest(ItemLevelUpAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountItemLevels(asset.itemCategory);
}

/// <summary>Items of one category that are made.</summary>
public sealed class ItemSummonQuestAsset : AbstractCountQuestAsset
{
    /// <summary>The category.</summary>
    [Authored] public ItemCategory itemCategory;

    public override AbstractQuest GetScript() => new ItemSummonQuest(this);
}

public sealed class ItemSummonQuest(ItemSummonQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountItemSummons(asset.itemCategory);
}

/// <summary>Items of one category that are made, without end.</summary>
public sealed class ItemSummonAccumulateQuestAsset : AbstractCountAccumulateQuestAsset
{
    /// <summary>The category.</summary>
    [Authored] public ItemCategory itemCategory;

    public override AbstractQuest GetScript() => new ItemSummonAccumulateQuest(this);
}

public sealed class ItemSummonAccumulateQuest(ItemSummonAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountItemSummons(asset.itemCategory);
}

/// <summary>Items of one category that are made with one grade.</summary>
public sealed class ItemSummonGradeQuestAsset : AbstractCountQuestAsset
{
    /// <summary>The category.</summary>
    [Authored] public ItemCategory itemCategory;

    /// <summary>The grade.</summary>
    [Authored] public int grade;

    public override AbstractQuest GetScript() => new ItemSummonGradeQuest(this);
}

public sealed class ItemSummonGradeQuest(ItemSummonGradeQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountItemSummons(asset.itemCategory, asset.grade);
}

/// <summary>One kind of upgrade of items.</summary>
public sealed class ItemUpgradeQuestAsset : AbstractCountQuestAsset
{
    /// <summary>The kind.</summary>
    [Authored] public ItemUpgradeType upgradeType;

    public override AbstractQuest GetScript() => new ItemUpgradeQuest(this);
}

public sealed class ItemUpgradeQuest(ItemUpgradeQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountItemUpgrades(asset.upgradeType);
}

/// <summary>One kind of upgrade of items, without end.</summary>
public sealed class ItemUpgradeAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    /// <summary>The kind.</summary>
    [Authored] public ItemUpgradeType upgradeType;

    public override AbstractQuest GetScript() => new ItemUpgradeAccumulateQuest(this);
}

public sealed class ItemUpgradeAccumulateQuest(ItemUpgradeAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountItemUpgrades(asset.upgradeType);
}

/// <summary>Items whose hero is of one tier and that reach one grade, without end.</summary>
public sealed class ItemGradeAchieveAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    /// <summary>The hero's tier.</summary>
    [Authored(Required = true)] public Tier tier;

    /// <summary>The grade.</summary>
    [Authored] public int grade;

    public override AbstractQuest GetScript() => new ItemGradeAchieveAccumulateQuest(this);
}

public sealed class ItemGradeAchieveAccumulateQuest(ItemGradeAchieveAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => Count<ItemUpgradeEvent>(e => Deeds.If(e.ItemGrade == asset.grade
        && ItemFactory.Instance.Definitions.TryGetValue(e.ItemId, out var item) && item.owner?.tier is { } tier && tier.level == asset.tier.level));
}
