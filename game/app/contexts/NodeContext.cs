using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;
using Stellan.Beta;

namespace Stellan.DataBind;

/// <summary>One place of the world map.</summary>
public sealed class NodeContext : AbstractContext, IInstanceContext<Node>, IPingReceiver
{
    private readonly Property<string> _state = new();
    private readonly Property<bool> _isUnlocked = new(), _isConquered = new(), _hasCharacters = new();
    private readonly Property<IReadOnlyList<string?>> _characterIds = new();
    private readonly Property<int> _battleScore = new();

    // Nothing decides yet which trial opens or conquers a place.
    private readonly TrialEntries _unlock = new(), _conquer = new();

    public Node? Instance { get; private set; }

    public override string ID => Instance?.Id ?? "";

    public void Initialize(Node node)
    {
        Instance = node;
        Refresh();
        PingSystem.Listen<NodeSaveDataChangedEvent>(this, OnSaveDataChanged);
        PingSystem.Listen<NodeRuntimeDataChangedEvent>(this, OnRuntimeDataChanged);
        PingSystem.Listen<GameSlotPlayStartedEvent>(this, OnPlayStarted);
        PingSystem.Listen<GameSlotPlayEndedEvent>(this, OnPlayEnded);
        PingSystem.Listen<GameSlotPlayStoppedEvent>(this, OnPlayStopped);
    }

    public void Deinitialize()
    {
        PingSystem.Unlisten<NodeSaveDataChangedEvent>(this, OnSaveDataChanged);
        PingSystem.Unlisten<NodeRuntimeDataChangedEvent>(this, OnRuntimeDataChanged);
        PingSystem.Unlisten<GameSlotPlayStartedEvent>(this, OnPlayStarted);
        PingSystem.Unlisten<GameSlotPlayEndedEvent>(this, OnPlayEnded);
        PingSystem.Unlisten<GameSlotPlayStoppedEvent>(this, OnPlayStopped);
        Instance = null;
    }

    protected override Dictionary<string, object?> GetDictionary()
    {
        var definition = Instance!.Definition;
        var entries = new Dictionary<string, object?>
        {
            ["Id"] = ID,
            ["Icon"] = definition.Icon,
            ["Background"] = definition.background,
            ["NameKey"] = definition.NameKey,
            ["DescriptionKey"] = definition.DescKey,
            ["State"] = _state,
            ["IsUnlocked"] = _isUnlocked,
            ["IsConquered"] = _isConquered,
            ["HasCharacters"] = _hasCharacters,
            ["CharacterIds"] = _characterIds,
            ["BattleScore"] = _battleScore,
            ["ShowLockedMessage"] = (Action)(() => UIMessageOverlay.ShowRefusal(definition.UnlockConditionMessageKey)),
            ["OpenToursWindow"] = (Action)(() => UIMenuOverlay.I?.OpenToursWindow()),
            ["PlayNodeConquerTrial"] = (Action)PlayConquerTrial,
        };
        _unlock.AddTo(entries, "HasNodeUnlockTrial", null, "NodeUnlockTrialId", "NodeUnlockTrialLevel", null, null, null,
            "NodeUnlockTrialProgressNameKey", "NodeUnlockTrialProgressShortNameKey", "NodeUnlockTrialRecommendationKey", "NodeUnlockTrialConditionKey");
        _conquer.AddTo(entries, "HasNodeConquerTrial", null, "NodeConquerTrialId", "NodeConquerTrialLevel", null, null, null,
            "NodeConquerTrialProgressNameKey", "NodeConquerTrialProgressShortNameKey", "NodeConquerTrialRecommendationKey", "NodeConquerTrialConditionKey");
        return entries;
    }

    private void PlayConquerTrial()
    {
        if (_conquer.Trial is not { } trial) return;
        if (trial.HasPermission()) SettingHub.I.UI.OpenTrialDetailDisplay(trial);
        else UIMessageOverlay.ShowMessage(MessageType.System, trial.GetPermissionMessage(), "");
    }

    private void Refresh()
    {
        var node = Instance!;
        (_isUnlocked.Value, _isConquered.Value, _hasCharacters.Value) = (node.IsUnlocked, node.IsConquered, node.HasCharacters);
        _characterIds.Value = node.CharacterIds;
        _battleScore.Value = node.CharacterIds.Sum(static id => RosterContainerExtensions.FindCharacter(id)?.BattleScore ?? 0);
        _unlock.Show(null);
        _conquer.Show(null);
        _state.Value = !node.IsUnlocked ? "Locked" : node.IsConquered ? "Conquered" : "Conquering";
    }

    private bool OnSaveDataChanged(NodeSaveDataChangedEvent e) => RefreshIf(e.NodeId == ID);

    private bool OnRuntimeDataChanged(NodeRuntimeDataChangedEvent e) => RefreshIf(e.NodeId == ID);

    private bool OnPlayStarted(GameSlotPlayStartedEvent _) => RefreshIf(true);

    private bool OnPlayEnded(GameSlotPlayEndedEvent _) => RefreshIf(true);

    private bool OnPlayStopped(GameSlotPlayStoppedEvent _) => RefreshIf(true);

    private bool RefreshIf(bool isConcerned)
    {
        if (isConcerned) Refresh();
        return isConcerned;
    }
}
