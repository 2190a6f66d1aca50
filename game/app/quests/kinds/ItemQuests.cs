namespace Stellan.Alpha;

/// <summary>Levels that items of one category rise.</summary>
public sealed class ItemLevelUpQuestAsset : AbstractCountQuestAsset
{
    /// <summary>Only levels of weapons, of armour or of artifacts count.</summary>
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
    /// <summary>Only levels of weapons, of armour or of artifacts count.</summary>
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
    /// <summary>Only weapons, armour or artifacts count.</summary>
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
    /// <summary>Only weapons, armour or artifacts count.</summary>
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
    /// <summary>Only weapons, armour or artifacts count.</summary>
    [Authored] public ItemCategory itemCategory;

    /// <summary>Only those that come with exactly this grade count.</summary>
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
    /// <summary>Which upgrade counts.</summary>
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
    /// <summary>Which upgrade counts.</summary>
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
    /// <summary>Only items whose hero is of this tier count.</summary>
    [Authored(Required = true)] public Tier tier;

    /// <summary>The grade that they have to reach.</summary>
    [Authored] public int grade;

    public override AbstractQuest GetScript() => new ItemGradeAchieveAccumulateQuest(this);
}

public sealed class ItemGradeAchieveAccumulateQuest(ItemGradeAchieveAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => Count<ItemUpgradeEvent>(e => Deeds.If(e.ItemGrade == asset.grade
        && ItemFactory.Instance.Definitions.TryGetValue(e.ItemId, out var item) && item.owner?.tier is { } tier && tier.level == asset.tier.level));
}
