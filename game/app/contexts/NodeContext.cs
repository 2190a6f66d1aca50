namespace Stellan.DataBind;

/// <summary>One place of the world map.</summary>
public sealed class NodeContext() : InstanceContext<NodeContext, Node>(Table)
{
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
            { "HasCharacters", static c => c.Owned.HasCharacters },
            { "CharacterIds", static c => c.Owned.CharacterIds },
            { "BattleScore", static c => c.Owned.SumUp(static character => character.BattleScore) },
            { Trial("NodeUnlock"), static c => c },
            { Trial("NodeConquer"), static c => c },
            { "State", static c => !c.Owned.IsUnlocked ? "Locked" : c.Owned.IsConquered ? "Conquered" : "Conquering" },
        },
        Actions =
        {
            { "ShowLockedMessage", static c => UIMessageOverlay.ShowRefusal(c.Owned.Definition.UnlockConditionMessageKey) },
            { "OpenToursWindow", static _ => UIMenuOverlay.I?.OpenToursWindow() },
            // No place has a trial to conquer it yet.
            { "PlayNodeConquerTrial", static _ => { } },
        },
    };

    public override void Initialize(Node node)
    {
        Instance = node;
        Refresh();
        Follow<NodeSaveDataChangedEvent>(ID, static e => e.NodeId);
        Follow<NodeRuntimeDataChangedEvent>(ID, static e => e.NodeId);
        Listen<GameSlotPlayStartedEvent>(_ => OnPlay());
        Listen<GameSlotPlayEndedEvent>(_ => OnPlay());
        Listen<GameSlotPlayStoppedEvent>(_ => OnPlay());
    }

    /// <summary>What a place's trial will fill.</summary>
    private static ContextValues<NodeContext> Trial(string name) => new()
    {
        { $"Has{name}Trial", static _ => false },
        { name + "TrialId", static _ => "" },
        { name + "TrialLevel", static _ => -1 },
        { name + "TrialProgressNameKey", static _ => "" },
        { name + "TrialProgressShortNameKey", static _ => "" },
        { name + "TrialRecommendationKey", static _ => "" },
        { name + "TrialConditionKey", static _ => "" },
    };

    private bool OnPlay()
    {
        Refresh();
        return true;
    }
}
