namespace Stellan.DataBind;

/// <summary>A place on the world map.</summary>
public sealed class NodeContext() : InstanceContext<NodeContext, Node>(Table)
{
    /// <summary>Fraction of the recommended score from which a battle against a keeper is worth a try.</summary>
    private const float Near = 0.9f;

    private static readonly ContextTable<NodeContext> Table = new()
    {
        Constants =
        {
            { "Id", static c => c.ID },
            { "Icon", static c => c.Owned.Definition.Icon },
            { "Background", static c => c.Owned.Definition.background },
            { "NameKey", static c => c.Owned.Definition.NameKey },
            { "DescriptionKey", static c => c.Owned.Definition.DescKey },
        },
        Values =
        {
            { "IsUnlocked", static c => c.Owned.IsUnlocked },
            { "IsConquered", static c => c.Owned.IsConquered },
            { "IsKeeperInReach", static c => c.IsKeeperInReach },
            { "HasCharacters", static c => c.Owned.HasCharacters },
            { "CharacterIds", static c => c.Owned.CharacterIds },
            { "BattleScore", static c => c.Owned.SumUp(static character => character.BattleScore) },
            { Trial("NodeUnlock"), static c => c.UnlockTrial },
            { Trial("NodeConquer"), static c => c.ConquerTrial },
            { "State", static c => !c.Owned.IsUnlocked ? "Locked" : c.Owned.IsConquered ? "Conquered" : c.IsKeeperWaiting ? "HasBoss" : "Conquering" },
            { "HarvestIcon", static c => c.Harvest?.Currency.Definition.Icon },
            { "Harvest", static c => c.Harvest is { } harvest ? CurrencyFactory.Instance.ToAbbreviatedString(harvest.ValueFiltered) : "" },
            { "HarvestMinutes", static _ => (int)(NodeHarvestMonitor.Instance.Interval / 60) },
        },
        Actions =
        {
            { "ShowLockedMessage", static c => UIMessageOverlay.ShowRefusal(c.Owned.Definition.UnlockConditionMessageKey) },
            { "OpenToursWindow", static _ => UIMenuOverlay.I?.OpenToursWindow() },
            { "PlayNodeConquerTrial", static c => c.PlayConquerTrial() },
            { "ChooseCharacter", static c => ChooseCharacter(c.Owned) },
        },
    };

    private GameStageLevel? UnlockTrial =>
        !Owned.IsUnlocked && RegionConquerTrialClearFlowMonitor.Instance.GetNodeUnlockTrial(ID, out var trial) ? trial : null;

    private GameStageLevel? ConquerTrial =>
        Owned is { IsUnlocked: true, IsConquered: false } && RegionConquerTrialClearFlowMonitor.Instance.GetNodeConquerTrial(ID, out var trial) ? trial : null;

    private bool IsKeeperWaiting => StagePosition.IfOpen(ConquerTrial) != null;

    /// <summary>
    /// Whether the place's keeper can be fought and the best party is strong enough for a try. Players aren't sent to keepers whom they
    /// can't defeat for weeks.
    /// </summary>
    private bool IsKeeperInReach => StagePosition.IfOpen(ConquerTrial) is { } trial && trial.RecommendedBattleScore * Near <= TrialFill.GetBestScore(trial);

    private CurrencyExpression? Harvest => NodeHarvestMonitor.Instance.TryGetNodeReward(ID, out var rewards) ? rewards![0] : null;

    /// <summary>Returns a place whose keeper can be fought now.</summary>
    public static Node? FindKeeper() => DataHub.NodeContexts.FirstOrDefault(static c => c.IsKeeperWaiting)?.Instance;

    public static bool HasKeeperInReach() => DataHub.NodeContexts.Any(static c => c.IsKeeperInReach);

    /// <summary>Lets the player choose the hero who stays at the place. Only heroes who aren't fighting elsewhere are offered.</summary>
    public static void ChooseCharacter(Node node) =>
        SettingHub.I.UI.OpenCharacterSelectDisplay(CharacterSelectType.Trial, static c => c.IsFree, c => node.SetCharacter(0, c), node.GetCharacters()[0], ruleKey: "Map.GuestRule",
            promise: c => NodeHarvestMonitor.Instance.FindReward(node.Id, c.Id) is [var pay, ..] ? CurrencyFactory.Instance.ToAbbreviatedString(pay.ValueFiltered) : "0");

    public override void Initialize(Node node)
    {
        Instance = node;
        Refresh();
        Follow<NodeSaveDataChangedEvent>(ID, static e => e.NodeId);
        Follow<NodeRuntimeDataChangedEvent>(ID, static e => e.NodeId);
        Listen<GameSlotPlayStartedEvent>(_ => OnChanged());
        Listen<GameSlotPlayEndedEvent>(_ => OnChanged());
        Listen<GameSlotPlayStoppedEvent>(_ => OnChanged());
        // A stronger guest gathers more, and a stronger hero can put the keeper within reach.
        Listen<CharacterSpecChangedEvent>(e => (ConquerTrial != null || Owned.CharacterIds.Contains(e.CharacterId)) && OnChanged());
    }

    /// <summary>Entries of the trial that unlocks the place or conquers it.</summary>
    private static ContextValues<GameStageLevel?> Trial(string name) => new()
    {
        { $"Has{name}Trial", static t => t != null },
        { name + "TrialId", static t => t?.StageId ?? "" },
        { name + "TrialLevel", static t => t?.StageLevel ?? -1 },
        { name + "TrialProgressNameKey", static t => t?.ProgressNameKey ?? "" },
        { name + "TrialProgressShortNameKey", static t => t?.ProgressShortNameKey ?? "" },
        { name + "TrialRecommendationKey", static t => t?.RecommendationKey ?? "" },
        { name + "TrialConditionKey", static t => t?.UnlockConditionKey ?? "" },
    };

    private void PlayConquerTrial()
    {
        if (ConquerTrial is { } trial && TrialEntrance.Test(trial, false)) SettingHub.I.UI.OpenTrialDetailDisplay(trial);
    }

    private bool OnChanged()
    {
        Refresh();
        return true;
    }
}
