namespace Stellan.DataBind;

/// <summary>An artifact: either the player's own, whose changes it follows, or any artifact at a given level.</summary>
public sealed class ArtifactContext() : AbstractItemContext<ArtifactContext>(Table, Prices)
{
    private static class Part
    {
        public const int Level = 1, Amount = 2, Price = 4;
    }

    private static readonly Price<Item>[] Prices =
    [
        new(Part.Price, "EnoughLevelUpCost", "LevelUpCost", GetLevelUpCurrency, "CanLevelUp",
            static () => PingSystem.Ping(null, new ArtifactPropertyChanged())),
    ];

    private static readonly ContextTable<ArtifactContext> Table = new()
    {
        Constants =
        {
            { "HasInstance", static c => c.HasInstance },
            { "NameKey", static c => c.Definition.NameKey },
            { "DescriptionKey", static c => c.Definition.DescKey },
            { "Id", static c => c.ID },
            { "DefinitionId", static c => c.Definition.Id },
            { "Icon", static c => c.Definition.Icon },
            { "TargetIcon", static c => c.Definition.targetIcon },
            { "LevelUpCurrencyIcon", static c => c._levelUpCurrency?.Definition.Icon },
        },
        Values =
        {
            { "Level", Part.Level, static c => c.Owned.Level + 1 },
            { "LevelMax", Part.Level, static _ => Levels.GetLevelMax() },
            { "IsLevelMax", Part.Level, static c => Levels.IsLevelMax(c.Owned.Level) },
            { "LevelUpCost", Part.Price, static c => Levels.GetPromotionCost(c.Owned.Level) },
            { "LevelUpCurrencyAmount", Part.Amount, static c => c._levelUpCurrency?.Amount ?? 0 },
            { "EnoughLevelUpCost", Part.Price, static c => Levels.CheckPromotionCost(c.Definition, c.Owned.Level) },
            { "CanLevelUp", Part.Price, static c => Levels.CanPromote(c.Definition, c.Owned.Level) },
        },
        Actions =
        {
            { "LevelUp", static c => Try(Levels.TryPromote, c.Owned) },
            { "LevelUpAsMuch", static c => Try(Levels.TryPromoteAsMuch, c.Owned) },
            { "OpenDetail", static c => c.OpenDetail() },
        },
    };

    private Currency? _levelUpCurrency;

    public bool HasInstance => Instance != null;
    public bool CanLevelUp => Get<bool>("CanLevelUp");
    public bool IsLevelMax => Get<bool>("IsLevelMax");
    public int LevelUpCost => Get<int>("LevelUpCost");
    public int LevelUpCurrencyAmount => Get<int>("LevelUpCurrencyAmount");

    private static ArtifactLevelTable Levels => ArtifactLevelTable.Instance;

    public override void Initialize(Item item)
    {
        (Instance, Definition) = (item, item.Definition);
        Levels.GetPromotionCurrency(Definition, out _levelUpCurrency);
        Refresh();
        Follow<ItemLevelUpEvent>(ID, static e => e.itemId, Part.Level | Part.Price);
        Follow<CurrencySaveDataChangedEvent>(_levelUpCurrency?.Id, static e => e.CurrencyId, Part.Amount);
        FollowCurrencies();
    }

    public void Initialize(ItemDefinition definition, int level)
    {
        (Instance, Definition) = (null, definition);
        Levels.GetPromotionCurrency(Definition, out _levelUpCurrency);
        Set("Level", level + 1);
    }

    private static bool GetLevelUpCurrency(Item item, [NotNullWhen(true)] out Currency? currency) => Levels.GetPromotionCurrency(item.Definition, out currency);

    private void OpenDetail()
    {
        if (Instance != null) SettingHub.I.UI.OpenArtifactDetailPopup(Instance);
        else SettingHub.I.UI.OpenArtifactDetailPopup(Definition);
    }
}
