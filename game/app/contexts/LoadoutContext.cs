using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;
using Stellan.Beta;

namespace Stellan.DataBind;

/// <summary>One saved party.</summary>
public sealed class LoadoutContext : AbstractContext, IInstanceContext<Loadout>, IPingReceiver, IPingSender
{
    private readonly Property<bool> _isUnlocked = new(), _hasCharacters = new();
    private readonly Property<IReadOnlyList<string?>> _characterIds = new();
    private readonly Property<int> _battleScore = new();

    public Loadout? Instance { get; private set; }

    public override string ID => Instance?.Id ?? "";

    public int BattleScore => _battleScore.Value;

    public void Initialize(Loadout loadout)
    {
        Instance = loadout;
        RefreshLoadout();
        RefreshScore();
        PingSystem.Listen<LoadoutSaveDataChangedEvent>(this, OnChanged);
        PingSystem.Listen<CharacterSpecChangedEvent>(this, OnSpecChanged);
    }

    public void Deinitialize()
    {
        PingSystem.Unlisten<LoadoutSaveDataChangedEvent>(this, OnChanged);
        PingSystem.Unlisten<CharacterSpecChangedEvent>(this, OnSpecChanged);
        Instance = null;
    }

    protected override Dictionary<string, object?> GetDictionary() => new()
    {
        ["Id"] = ID,
        ["Icon"] = Instance!.Definition.Icon,
        ["NameKey"] = Instance.Definition.NameKey,
        ["DescriptionKey"] = Instance.Definition.DescKey,
        ["IsUnlocked"] = _isUnlocked,
        ["HasCharacters"] = _hasCharacters,
        ["CharacterIds"] = _characterIds,
        ["BattleScore"] = _battleScore,
        ["Clear"] = (Action)(() => Instance.ClearAllCharacters()),
        ["AutoFill"] = (Action)(() => Instance.Definition.Applier.AutoFillLoadout(Instance, null)),
    };

    private void RefreshLoadout()
    {
        (_isUnlocked.Value, _hasCharacters.Value) = (Instance!.IsUnlocked, Instance.HasCharacters);
        _characterIds.Value = Instance.CharacterIds;
        TellChanged();
    }

    private void RefreshScore()
    {
        _battleScore.Value = Instance!.CharacterIds.Sum(static id => RosterContainerExtensions.FindCharacter(id)?.BattleScore ?? 0);
        TellChanged();
    }

    private void TellChanged() => PingSystem.Ping(this, new LoadoutContextPropertyChanged(ID));

    private bool OnChanged(LoadoutSaveDataChangedEvent e)
    {
        if (e.LoadoutId != ID) return false;
        RefreshLoadout();
        RefreshScore();
        return true;
    }

    private bool OnSpecChanged(CharacterSpecChangedEvent e)
    {
        if (!Instance!.CharacterIds.Contains(e.CharacterId)) return false;
        RefreshScore();
        return true;
    }
}
