using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.FactoryTypes;
using Stellan.Beta;
using Wendmoor.Fablewick;

namespace Stellan.DataBind;

/// <summary>One weapon or piece of armour: followed while it is the player's, or shown as it would be at a grade and level.</summary>
public sealed partial class ItemContext : AbstractKindContext, IInstanceContext<Item>, IPingReceiver
{
    private ItemSpecContext[] _specs = [];

    public Item? Instance { get; private set; }

    public ItemDefinition Definition { get; private set; } = null!;

    public override string ID => Instance?.Id ?? Definition.Id;

    public int SpecCount => _specs.Length;

    public bool CanLevelUp => _canLevelUp.Value;
    public bool CanGradeLevelUp => _canGradeLevelUp.Value;
    public bool CanLimitLevelUp => _canLimitLevelUp.Value;
    public bool CanOptionChange => _canOptionChange.Value;

    public void Initialize(Item item)
    {
        (Instance, Definition) = (item, item.Definition);
        MakeSpecs((spec, i, property) => spec.Initialize(item, i, property));
        RefreshOwner();
        RefreshAll();
        Listen();
    }

    public void Initialize(ItemDefinition definition, int grade, int level)
    {
        (Instance, Definition) = (null, definition);
        MakeSpecs((spec, i, property) => spec.Initialize(definition, i, property));
        RefreshOwner();
        ListenToOwner();
        (_gradeLevel.Value, _gradeLevelPlusOne.Value, _level.Value) = (grade, grade + 1, level + 1);
    }

    public void Deinitialize()
    {
        Unlisten();
        RemoveSpecs();
        Instance = null;
    }

    public ItemSpecContext GetSpecContext(int index) => _specs[index];

    public ItemSpecContext? GetSpecContext(string id) => Array.Find(_specs, s => s.Property!.Id == id);

    protected override Dictionary<string, object?> GetDictionary()
    {
        var entries = new Dictionary<string, object?>
        {
            ["HasInstance"] = Instance != null,
            ["NameKey"] = Definition.NameKey,
            ["DescriptionKey"] = Definition.DescKey,
            ["Id"] = ID,
            ["DefinitionId"] = Definition.Id,
            ["Icon"] = Definition.Icon,
            ["LevelUpCategoryCurrencyIcon"] = ItemLevelUpTools.GetCategoryLevelUpCurrency(Definition, out var category) ? category.Definition.Icon : null,
            ["LevelUpStaticCurrencyIcon"] = ItemLevelUpTools.GetStaticLevelUpCurrency(Definition, out var fixedOne) ? fixedOne.Definition.Icon : null,
            ["LevelRefundCurrencyIcon"] = ItemLevelUpTools.GetLevelRefundCurrency(Definition, out var refund) ? refund.Definition.Icon : null,
            ["LevelUp"] = (Action)(() => Upgrades.Try(ItemLevelUpTools.TryLevelUp, Instance!)),
            ["LimitLevelUp"] = (Action)(() => Upgrades.Try(ItemLimitLevelUpTools.TryLimitLevelUp, Instance!)),
            ["ChangeOption"] = (Action)(() => Upgrades.Try(ItemOptionChangeTools.TryOptionChange, Instance!)),
            ["OpenDetail"] = (Action)(() => SettingHub.I.UI.OpenItemDetailPopup(Definition.owner!)),
            ["OpenGradeUpgrade"] = (Action)(() => SettingHub.I.UI.OpenItemUpgradeDisplay(ItemUpgradeType.GradeLevel, Instance)),
            ["OpenLimitUpgrade"] = (Action)(() => SettingHub.I.UI.OpenItemUpgradeDisplay(ItemUpgradeType.LimitLevel, Instance)),
            ["OpenOptionChange"] = (Action)(() => SettingHub.I.UI.OpenItemUpgradeDisplay(ItemUpgradeType.Option, Instance)),
        };
        AddKind(entries, Definition.owner);
        AddUpgrades(entries);
        return entries;
    }

    private void MakeSpecs(Action<ItemSpecContext, int, Corvane.EngineTools.GameDataSystem.GamePropertyAsset> set)
    {
        RemoveSpecs();
        _specs = [.. Definition.specBase.Select((data, i) =>
        {
            var spec = new ItemSpecContext();
            set(spec, i, data.property!);
            return spec;
        })];
    }

    private void RemoveSpecs()
    {
        foreach (var spec in _specs) spec.Deinitialize();
        _specs = [];
    }
}
