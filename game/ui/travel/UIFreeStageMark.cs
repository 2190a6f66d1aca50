namespace Stellan.Beta;

/// <summary>Stands on a stage's place on the map, where a lane's stage is chosen; on the world map it goes.</summary>
public sealed class UIFreeStageMark : Component
{
    /// <summary>Calls the lane to where it is needed more than those who fight there.</summary>
    [Authored(Required = true)] public SceneObject needed;

    /// <summary>Shown where the lane would do better than it does now.</summary>
    [Authored(Required = true)] public SceneObject worthwhile;

    protected override void OnCreate()
    {
        if (Owner.GetAbove<IWorld>() is not { Type: IWorld.WorldType.GameStageSelect }) Owner.Destroy();
    }

    protected override void OnStart() => Refresh();

    /// <summary>The map shows the way for another lane.</summary>
    public void Refresh()
    {
        if (Owner.GetAbove<UIGameStageSelectDisplay>() is not { } map || Owner.GetAbove<UIWorldGameStageNode>()?.GameStage is not { } stage) return;
        var (lane, next) = (map.GameSlot, DataHub.GameSlotContexts[map.GameSlot.Id]?.Destination);
        needed.ActiveSelf = next is { HasSlot: true } && next == stage;
        worthwhile.ActiveSelf = next == stage || IsBetter(lane, stage);
    }

    /// <summary>It can win there, and earns more than where it stands. Whoever fights nowhere yet has to begin somewhere: at worst in the easiest land.</summary>
    private static bool IsBetter(GameSlot lane, GameStage land)
    {
        var (there, here) = (LevelOf(land), lane.GetStageLevel());
        if (there.RecommendedBattleScore <= PartyWorth.ScoreAt(there, lane.GetCharacters())) return here == null || UILandOutlook.PayOf(there) > UILandOutlook.PayOf(here);
        return here == null && land == GameSlotContext.Lands.Where(static l => l is { IsUnlocked: true, HasSlot: false }).MinBy(static l => LevelOf(l).RecommendedBattleScore);
    }

    private static GameStageLevel LevelOf(GameStage land) => land.Definition.GetLevel(land.LevelIndex);
}
