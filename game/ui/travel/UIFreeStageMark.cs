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
        worthwhile.ActiveSelf = next == stage || IsBetter(lane, stage.Definition.GetLevel(stage.LevelIndex), lane.GetStageLevel());
    }

    /// <summary>It fights nowhere yet, or it can win there and earns more than where it stands.</summary>
    private static bool IsBetter(GameSlot lane, GameStageLevel there, GameStageLevel? here)
    {
        int score = lane.SumUp(static c => c.BattleScore);
        return here == null || (there.RecommendedBattleScore <= score && UILandOutlook.PayOf(there) > UILandOutlook.PayOf(here));
    }
}
