using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;
using Stellan.Beta;
using Wendmoor.Fablewick.FactoryTypeHelpers;

namespace Stellan.DataBind;

/// <summary>One entry of the collection book: the copies gathered and the level they made.</summary>
public sealed class CollectibleContext : AbstractContext, IInstanceContext<Collectible>, IPingReceiver
{
    private readonly Property<int> _stack = new(), _stackTotal = new(), _stackRequired = new(), _level = new(), _levelPlusOne = new();
    private readonly Property<float> _stackNormal = new();
    private readonly Property<string> _stackNormalString = new();
    private readonly Property<bool> _isLevelMax = new(), _hasLevel = new(), _canLevelUp = new();

    public Collectible? Instance { get; private set; }

    public override string ID => Instance?.Id ?? "";

    public void Initialize(Collectible collectible)
    {
        Instance = collectible;
        Refresh();
        PingSystem.Listen<CollectibleSaveDataChangedEvent>(this, OnChanged);
    }

    public void Deinitialize()
    {
        PingSystem.Unlisten<CollectibleSaveDataChangedEvent>(this, OnChanged);
        Instance = null;
    }

    protected override Dictionary<string, object?> GetDictionary() => new()
    {
        ["Stack"] = _stack,
        ["StackTotal"] = _stackTotal,
        ["StackRequired"] = _stackRequired,
        ["StackNormal"] = _stackNormal,
        ["StackNormalString"] = _stackNormalString,
        ["Level"] = _level,
        ["LevelPlusOne"] = _levelPlusOne,
        ["IsLevelMax"] = _isLevelMax,
        ["HasLevel"] = _hasLevel,
        ["CanLevelUp"] = _canLevelUp,
        ["OpenCollectibleDetail"] = (Action)(() => SettingHub.I.UI.OpenCollectibleDetailPopup(Instance)),
        ["LevelUp"] = (Action)(() => Upgrades.Try<Collectible>(CollectibleExtensions.TryCollectibleLevelUp, Instance!)),
    };

    private void Refresh()
    {
        var collectible = Instance!;
        (_stack.Value, _stackTotal.Value, _stackRequired.Value) = (collectible.Stack, collectible.StackTotal, CollectibleExtensions.RequiredStack(collectible));
        _stackNormal.Value = CollectibleExtensions.StackNormal(collectible);
        _stackNormalString.Value = $"{_stack.Value}/{_stackRequired.Value}";
        (_level.Value, _levelPlusOne.Value, _hasLevel.Value) = (collectible.Level, collectible.Level + 1, collectible.Level > 0);
        _isLevelMax.Value = CollectibleExtensions.IsLevelMax(collectible);
        _canLevelUp.Value = !_isLevelMax.Value && _stack.Value >= _stackRequired.Value;
    }

    private bool OnChanged(CollectibleSaveDataChangedEvent e)
    {
        if (e.CollectibleId != ID) return false;
        Refresh();
        return true;
    }
}
