namespace Stellan.Alpha;

/// <summary>Quest: raise the levels of items of a certain category.</summary>
public sealed class ItemLevelUpQuestAsset : AbstractCountQuestAsset
{
    /// <summary>The category of the items.</summary>
    [Authored] public ItemCategory itemCategory;

    public override AbstractQuest GetScript() => new ItemLevelUpQuest(this);
}

public sealed class ItemLevelUpQuest(ItemLevelUpQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountItemLevels(asset.itemCategory);
}

/// <summary>Endless quest: raise the levels of items of a certain category.</summary>
public sealed class ItemLevelUpAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    /// <summary>The category of the items.</summary>
    [Authored] public ItemCategory itemCategory;

    public override AbstractQuest GetScript() => new ItemLevelUpAccumulateQuest(this);
}

public sealed class ItemLevelUpAccumulateQuest(ItemLevelUpAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountItemLevels(asset.itemCategory);
}

/// <summary>Quest: make items of a certain category.</summary>
public sealed class ItemSummonQuestAsset : AbstractCountQuestAsset
{
    /// <summary>The category of the items.</summary>
    [Authored] public ItemCategory itemCategory;

    public override AbstractQuest GetScript() => new ItemSummonQuest(this);
}

public sealed class ItemSummonQuest(ItemSummonQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountItemSummons(asset.itemCategory);
}

/// <summary>Endless quest: make items of a certain category.</summary>
public sealed class ItemSummonAccumulateQuestAsset : AbstractCountAccumulateQuestAsset
{
    /// <summary>The category of the items.</summary>
    [Authored] public ItemCategory itemCategory;

    public override AbstractQuest GetScript() => new ItemSummonAccumulateQuest(this);
}

public sealed class ItemSummonAccumulateQuest(ItemSummonAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountItemSummons(asset.itemCategory);
}

/// <summary>Quest: make items of a certain category and grade.</summary>
public sealed class ItemSummonGradeQuestAsset : AbstractCountQuestAsset
{
    /// <summary>The category of the items.</summary>
    [Authored] public ItemCategory itemCategory;

    /// <summary>The grade, which has to match exactly.</summary>
    [Authored] public int grade;

    public override AbstractQuest GetScript() => new ItemSummonGradeQuest(this);
}

public sealed class ItemSummonGradeQuest(ItemSummonGradeQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountItemSummons(asset.itemCategory, asset.grade);
}

/// <summary>Quest: upgrade items in a certain way.</summary>
public sealed class ItemUpgradeQuestAsset : AbstractCountQuestAsset
{
    /// <summary>The type of upgrade.</summary>
    [Authored] public ItemUpgradeType upgradeType;

    public override AbstractQuest GetScript() => new ItemUpgradeQuest(this);
}

public sealed class ItemUpgradeQuest(ItemUpgradeQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountItemUpgrades(asset.upgradeType);
}

/// <summary>Endless quest: upgrade items in a certain way.</summary>
public sealed class ItemUpgradeAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    /// <summary>The type of upgrade.</summary>
    [Authored] public ItemUpgradeType upgradeType;

    public override AbstractQuest GetScript() => new ItemUpgradeAccumulateQuest(this);
}

public sealed class ItemUpgradeAccumulateQuest(ItemUpgradeAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountItemUpgrades(asset.upgradeType);
}

/// <summary>Endless quest: raise items that belong to heroes of a certain tier to a certain grade.</summary>
public sealed class ItemGradeAchieveAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    /// <summary>The tier of the heroes.</summary>
    [Authored(Required = true)] public Tier tier;

    /// <summary>The grade.</summary>
    [Authored] public int grade;

    public override AbstractQuest GetScript() => new ItemGradeAchieveAccumulateQuest(this);
}

public sealed class ItemGradeAchieveAccumulateQuest(ItemGradeAchieveAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => Count<ItemUpgradeEvent>(e => Deeds.If(e.ItemGrade == asset.grade
        && ItemFactory.Instance.Definitions.TryGetValue(e.ItemId, out var item) && item.owner?.tier is { } tier && tier.level == asset.tier.level));

    /// <summary>Each item reaches the grade only once.</summary>
    protected override int CountLeft() => ItemFactory.Instance.Definitions.Values.Count(d => d.owner?.tier?.level == asset.tier.level
        && !(ItemFactory.Instance.Instances.TryGetValue(d.Id, out var item) && item.Grade >= asset.grade));
}
