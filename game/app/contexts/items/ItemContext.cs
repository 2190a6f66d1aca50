namespace Stellan.DataBind;

/// <summary>
/// A weapon or a piece of armour: either the player's own, whose changes it follows, or any item at a given grade and level.
/// </summary>
public sealed partial class ItemContext() : AbstractItemContext<ItemContext>(Table, Prices)
{
    private static class Part
    {
        public const int Owner = 1, Level = 2, LevelCategoryPrice = 4, LevelCommonPrice = 8;
        public const int Grade = 16, OwnPrice = 32, OwnersPrice = 64, CommonPrice = 128;
        public const int Limit = 256, LimitCategoryPrice = 512, LimitCommonPrice = 1024, Option = 2048, OptionPrice = 4096;

        public const int Levels = Level | LevelCategoryPrice | LevelCommonPrice;
        public const int Limits = Limit | LimitCategoryPrice | LimitCommonPrice;
        public const int Options = Option | OptionPrice;
    }

    private static readonly Price<Item>[] Prices =
    [
        new(Part.LevelCategoryPrice, "EnoughLevelUpCategoryCost", "LevelUpCategoryCost", ItemLevelUpTools.GetCategoryLevelUpCurrency),
        new(Part.LevelCommonPrice, "EnoughLevelUpStaticCost", "LevelUpStaticCost", ItemLevelUpTools.GetStaticLevelUpCurrency),
        new(Part.OwnPrice, "EnoughGradeLevelUpContextualCost00", "GradeLevelUpContextualCost00", ItemGradeUpTools.GetContextualUpgradeCurrency00,
            "CanGradeLevelUp", Telling(ItemUpgradeType.GradeLevel)),
        new(Part.OwnersPrice, "EnoughGradeLevelUpContextualCost01", "GradeLevelUpContextualCost01", ItemGradeUpTools.GetContextualUpgradeCurrency01,
            "CanGradeLevelUp", Telling(ItemUpgradeType.GradeLevel)),
        new(Part.CommonPrice, "EnoughGradeLevelUpStaticCost", "GradeLevelUpStaticCost", ItemGradeUpTools.GetStaticUpgradeCurrency, "CanGradeLevelUp", Telling(ItemUpgradeType.GradeLevel)),
        new(Part.LimitCategoryPrice, "EnoughLimitLevelUpCategoryCost", "LimitLevelUpCategoryCost", ItemLimitLevelUpTools.GetCategoryLimitLevelUpCurrency,
            "CanLimitLevelUp", Telling(ItemUpgradeType.LimitLevel)),
        new(Part.LimitCommonPrice, "EnoughLimitLevelUpStaticCost", "LimitLevelUpStaticCost", ItemLimitLevelUpTools.GetStaticLimitLevelUpCurrency,
            "CanLimitLevelUp", Telling(ItemUpgradeType.LimitLevel)),
        new(Part.OptionPrice, "EnoughOptionChangeCost", "OptionChangeCost", ItemOptionChangeTools.GetOptionChangeCurrency, "CanOptionChange", Telling(ItemUpgradeType.Option)),
    ];

    public bool CanLevelUp => Get<bool>("CanLevelUp");
    public bool CanGradeLevelUp => Get<bool>("CanGradeLevelUp");
    public bool CanLimitLevelUp => Get<bool>("CanLimitLevelUp");
    public bool CanOptionChange => Get<bool>("CanOptionChange");

    public override void Initialize(Item item)
    {
        (Instance, Definition) = (item, item.Definition);
        Refresh();
        FollowOwner();
        Follow<ItemLevelUpEvent>(ID, static e => e.itemId, Part.Levels);
        Follow<ItemLevelResetEvent>(ID, static e => e.ItemId, Part.Levels);
        Follow<ItemUpgradeEvent>(ID, static e => e.ItemId, Part.Grade | Part.OwnPrice | Part.OwnersPrice | Part.CommonPrice | Part.Limits | Part.Options);
        Follow<ItemLimitLevelUpEvent>(ID, static e => e.ItemId, Part.Limits);
        Follow<ItemOptionFavedEvent>(ID, static e => e.ItemId, Part.Options);
        Follow<ItemOptionChangedEvent>(ID, static e => e.ItemId, Part.Options);
        FollowCurrencies();
    }

    public void Initialize(ItemDefinition definition, int grade, int level)
    {
        (Instance, Definition) = (null, definition);
        Refresh(Part.Owner);
        FollowOwner();
        Set("GradeLevel", grade);
        Set("GradeLevelPlusOne", grade + 1);
        Set("Level", level + 1);
    }

    private static Action Telling(ItemUpgradeType type) => () => PingSystem.Ping(null, new ItemPropertyChanged(type));

    private void FollowOwner()
    {
        Follow<CharacterCreatedEvent>(Definition.owner?.Id, static e => e.CharacterId, Part.Owner);
        Follow<CharacterUpgradeEvent>(Definition.owner?.Id, static e => e.CharacterId, Part.Owner);
    }

    /// <summary>Returns whether the player has the character to whom the item belongs, with at least this grade.</summary>
    private bool IsOwnerAt(int grade) => Definition.owner != null && CharacterFactory.Instance.Instances.TryGetValue(Definition.owner.Id, out var owner) && owner.Grade >= grade;
}
