using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;
using Stellan.Beta;
using Wendmoor.Fablewick;
using Wendmoor.Fablewick.FactoryTypeHelpers;

namespace Stellan.DataBind;

/// <summary>One artifact: followed while it is the player's, or shown as it would be at a level.</summary>
public sealed class ArtifactContext : AbstractContext, IInstanceContext<Item>, IPingReceiver
{
    private readonly Property<int> _level = new(), _levelMax = new(), _levelUpCost = new(), _levelUpCurrencyAmount = new();
    private readonly Property<bool> _isLevelMax = new(), _enoughLevelUpCost = new(), _canLevelUp = new();

    private Currency? _levelUpCurrency;
    private ItemSpecContext[] _specs = [];

    public Item? Instance { get; private set; }
    public ItemDefinition Definition { get; private set; } = null!;

    public override string ID => Instance?.Id ?? Definition.Id;

    public bool HasInstance => Instance != null;
    public bool CanLevelUp => _canLevelUp.Value;
    public bool IsLevelMax => _isLevelMax.Value;
    public int LevelUpCost => _levelUpCost.Value;
    public int LevelUpCurrencyAmount => _levelUpCurrencyAmount.Value;
    public int SpecCount => _specs.Length;

    private static ArtifactLevelTable Table => ArtifactLevelTable.Instance;

    public void Initialize(Item item)
    {
        SetUp(item.Definition, item);
        RefreshLevel();
        RefreshCurrency(0);
        PingSystem.Listen<ItemLevelUpEvent>(this, OnLevelUp);
        PingSystem.Listen<CurrencyEarnedEvent>(this, OnEarned);
        PingSystem.Listen<CurrencyConsumedEvent>(this, OnConsumed);
    }

    public void Initialize(ItemDefinition definition, int level)
    {
        SetUp(definition, null);
        _level.Value = level + 1;
    }

    public void Deinitialize()
    {
        PingSystem.Unlisten<ItemLevelUpEvent>(this, OnLevelUp);
        PingSystem.Unlisten<CurrencyEarnedEvent>(this, OnEarned);
        PingSystem.Unlisten<CurrencyConsumedEvent>(this, OnConsumed);
        foreach (var spec in _specs) spec.Deinitialize();
        (_specs, Instance) = ([], null);
    }

    public ItemSpecContext GetSpecContext(int index) => _specs[index];

    public ItemSpecContext? GetSpecContext(string id) => Array.Find(_specs, s => s.Property!.Id == id);

    protected override Dictionary<string, object?> GetDictionary() => new()
    {
        ["HasInstance"] = HasInstance,
        ["NameKey"] = Definition.NameKey,
        ["DescriptionKey"] = Definition.DescKey,
        ["Id"] = ID,
        ["DefinitionId"] = Definition.Id,
        ["Icon"] = Definition.Icon,
        ["TargetIcon"] = Definition.targetIcon,
        ["LevelUpCurrencyIcon"] = _levelUpCurrency?.Definition.Icon,
        ["Level"] = _level,
        ["LevelMax"] = _levelMax,
        ["IsLevelMax"] = _isLevelMax,
        ["LevelUpCost"] = _levelUpCost,
        ["LevelUpCurrencyAmount"] = _levelUpCurrencyAmount,
        ["EnoughLevelUpCost"] = _enoughLevelUpCost,
        ["CanLevelUp"] = _canLevelUp,
        ["LevelUp"] = (Action)(() => Upgrades.Try(Table.TryPromote, Instance!)),
        ["LevelUpAsMuch"] = (Action)(() => Upgrades.Try(Table.TryPromoteAsMuch, Instance!)),
        ["OpenDetail"] = (Action)OpenDetail,
    };

    private void SetUp(ItemDefinition definition, Item? item)
    {
        (Definition, Instance) = (definition, item);
        Table.GetPromotionCurrency(definition, out _levelUpCurrency);
        _specs = [.. definition.specBase.Select((data, i) =>
        {
            var spec = new ItemSpecContext();
            if (item != null) spec.Initialize(item, i, data.property!);
            else spec.Initialize(definition, i, data.property!);
            return spec;
        })];
    }

    private void OpenDetail()
    {
        if (Instance != null) SettingHub.I.UI.OpenArtifactDetailPopup(Instance);
        else SettingHub.I.UI.OpenArtifactDetailPopup(Definition);
    }

    private void RefreshLevel()
    {
        int level = Instance!.Level;
        (_level.Value, _levelMax.Value, _isLevelMax.Value) = (level + 1, Table.GetLevelMax(), Table.IsLevelMax(level));
        RefreshCost(level);
    }

    private void RefreshCurrency(int direction)
    {
        _levelUpCurrencyAmount.Value = _levelUpCurrency?.Amount ?? 0;
        if (!Upgrades.MayChange(_enoughLevelUpCost.Value, direction)) return;
        RefreshCost(Instance!.Level);
        if (_canLevelUp.Value) PingSystem.Ping(ProjectManager.I, new ArtifactPropertyChanged());
    }

    private void RefreshCost(int level)
    {
        _levelUpCost.Value = Table.GetPromotionCost(level);
        _enoughLevelUpCost.Value = Table.CheckPromotionCost(Definition, level);
        _canLevelUp.Value = Table.CanPromote(Definition, level);
    }

    private bool OnLevelUp(ItemLevelUpEvent e)
    {
        if (e.itemId != ID) return false;
        RefreshLevel();
        return true;
    }

    private bool OnEarned(CurrencyEarnedEvent e) => OnCurrency(e.CurrencyId, 1);

    private bool OnConsumed(CurrencyConsumedEvent e) => OnCurrency(e.CurrencyId, -1);

    private bool OnCurrency(string id, int direction)
    {
        if (id != _levelUpCurrency?.Id) return false;
        RefreshCurrency(direction);
        return true;
    }
}
